#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/DontDie/IDontDieManager.h"

#include <string_view>

class IAdsManager;
class ICurrentActorProcessor;
class IGameplayTrackingManager;
class IPlayerManager;
class IRemoteConfigManager;
class IYesNoView;

class DontDieManager final : public Component, public IDontDieManager, public ITimeScaleChanger
{
public:
    bool TrySavePlayer(std::function<void()> noAction) override;
    bool TrySaveVehicle(std::function<void()> noAction) override;
    bool IsGodMode() const override;

    void ToggleGodMod(bool toggle);

    Inject<IYesNoView> yesNoView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IAdsManager> adsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IRemoteConfigManager> remoteConfigManager;

private:
    using Action = void (DontDieManager::*)();

    bool Offer(std::string_view messageKey, Action yesAction, std::function<void()> newNoAction);
    void DontShowAds();
    void ShowDontDieAds();
    void ShowDontDieAdsForVehicle();
    void RunAds(Action reward);
    void SavePlayer();
    void RepairVehicle();
    void DealBlow();

    // Calls the operation unless this is gone by then.
    std::function<void()> Later(Action action);

    std::function<void()> noAction; // deals the blow that was put off
    double lastTimeAsked = 0.0;     // unscaled time
    double godModeTime = 0.0;       // physics time since which nothing hurts
};
