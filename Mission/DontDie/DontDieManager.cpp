#include "Mission/DontDie/DontDieManager.h"

#include "Common/YesNo/IYesNoView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Player/IPlayerManager.h"

#include <algorithm>
#include <utility>

static const ComponentClass<DontDieManager> componentClass{"DontDieManager", Singleton};

namespace
{
constexpr std::string_view WatchAdsStayAlive = "WatchAdsStayAlive";
constexpr std::string_view WatchAdsRepairTransport = "WatchAdsRepairTransport";
constexpr double DontDieTimeBetweenAsking = 10.0; // seconds
constexpr double GodModeDefaultTime = 4.0;        // seconds
constexpr float PlayerHealPercent = 0.5f;
constexpr float PlayerVehicleRepairPercent = 0.5f;
}

bool DontDieManager::TrySavePlayer(std::function<void()> newNoAction)
{
    return Offer(WatchAdsStayAlive, &DontDieManager::ShowDontDieAds, std::move(newNoAction));
}

bool DontDieManager::TrySaveVehicle(std::function<void()> newNoAction)
{
    return Offer(WatchAdsRepairTransport, &DontDieManager::ShowDontDieAdsForVehicle, std::move(newNoAction));
}

bool DontDieManager::IsGodMode() const
{
    return Time::PhysicsNow() - godModeTime < GodModeDefaultTime;
}

void DontDieManager::ToggleGodMod(bool toggle)
{
    godModeTime = toggle ? Time::PhysicsNow() : 0.0;
}

bool DontDieManager::Offer(std::string_view messageKey, Action yesAction, std::function<void()> newNoAction)
{
    if (!remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableDontDie) ||
        !adsManager->IsRewardReady(false) || Time::UnscaledNow() - lastTimeAsked < DontDieTimeBetweenAsking)
        return false;
    if (yesNoView->IsActive())
        return true; // it asks something else since a moment ago: this blow is lost, and the next one asks
    lastTimeAsked = Time::UnscaledNow();
    timeScaleManager->Pause(*this);
    ToggleGodMod(true);
    noAction = std::move(newNoAction);
    yesNoView->Interrupt(messageKey, Later(yesAction), Later(&DontDieManager::DontShowAds));
    return true;
}

std::function<void()> DontDieManager::Later(Action action)
{
    return [self = Ref<DontDieManager>(this), action]
    {
        if (self)
            (*self.*action)();
    };
}

void DontDieManager::DontShowAds()
{
    timeScaleManager->Resume(*this);
    DealBlow();
}

void DontDieManager::DealBlow()
{
    ToggleGodMod(false);
    std::exchange(noAction, nullptr)();
}

void DontDieManager::ShowDontDieAds()
{
    if (adsManager->IsRewardReady(false))
        gameplayTrackingManager->TrackEvent(TrackingId::AdsDontDie, 1);
    RunAds(&DontDieManager::SavePlayer);
}

void DontDieManager::ShowDontDieAdsForVehicle()
{
    RunAds(&DontDieManager::RepairVehicle);
}

void DontDieManager::RunAds(Action reward)
{
    timeScaleManager->Resume(*this);
    if (!adsManager->IsRewardReady(false))
        return DealBlow();
    adsManager->RunRewardAds([saved = Later(reward), lost = Later(&DontDieManager::DealBlow)](AdsResult result)
                             { result == AdsResult::Finished ? saved() : lost(); },
                             false);
}

void DontDieManager::SavePlayer()
{
    const float missing = PlayerHealPercent * playerManager->GetPlayerMaxHP() - playerManager->GetPlayerHP();
    playerManager->HealPlayer(std::max(0.0f, missing));
    playerManager->ApplyGodModeEffect();
    RepairVehicle();
}

void DontDieManager::RepairVehicle()
{
    if (auto* actor = currentActorProcessor->GetCurrentActorWithVehicle())
        actor->RepairVehicle(PlayerVehicleRepairPercent * actor->GetVehicleMaxHP());
}
