#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/Inventory/UsableItems.h"

#include <array>

class IAdsManager;
class ICommonGameUIController;
class ICommonGameView;
class IInputManager;

// The repair kits, armour and first-aid kits that the player carries, each with a button of its own.
class Consumables final : public Tracked
{
public:
    Consumables();

    void Prepare();

    // Once a frame.
    void Process();

    // One more than the player has.
    void UseExtra(std::string_view name);

    void Describe(Fields& fields);

private:
    std::array<BaseUsableItem*, 3> All() const
    {
        return {usableRepairKit.Get(), usableArmor.Get(), usableMedKit.Get()};
    }

    void OnMenuOpened(const PauseEventParametrs&) { isInMenu = true; }
    void OnRepairKitInput(float value) { UseFromInput(*usableRepairKit, value); }
    void OnArmorInput(float value) { UseFromInput(*usableArmor, value); }
    void OnMedKitInput(float value);
    void UseFromInput(BaseUsableItem& item, float value);

    // Set by designers
    Ref<UsableRepairKit> usableRepairKit;
    Ref<UsableArmor> usableArmor;
    Ref<UsableMedKit> usableMedKit;

    Inject<IAdsManager> adsManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICommonGameView> commonGameView;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IInputManager> inputManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISoundManager> soundManager;
    Inject<IStorageManager> storageManager;
    Inject<IVFXManager> vfxManager;

    bool isInMenu = true; // or behind the loading screen
};
