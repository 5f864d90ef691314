#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"

#include <map>

// What a new player has.
struct DefaultEquip
{
    std::string name;
    int count = 0;
    bool needEquip = false;

    void Describe(Fields& fields) { fields("name", name)("count", count)("needEquip", needEquip); }
};

class StorageManager final : public Component, public EventOwner<IStorageManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IPreferenceManager, ISlotsManager>;

    int GetItemCount(std::string_view itemId) const override;
    void SetItemCount(std::string_view itemId, int count, bool forceSave) override;
    void ChangeItemCount(std::string_view itemId, int amount, bool forceSave) override;
    bool IsItemUnlocked(std::string_view itemId) const override;
    void UnlockItem(std::string_view itemId) override;
    std::string GetAmmoTypeCartridge(std::string_view weaponName) const override;
    void GiveReward(const Reward& reward) override;
    void AddUIRewardItem(const Reward& reward, std::vector<RewardItem>& items) const override;
    void GetAllItems(std::vector<const IInfo*>& items) const override;

    void Describe(Fields& fields) override;
    void PostResolved() override;

private:
    // Where the count of an item is kept.
    int& CountOf(std::string_view itemId);
    void Changed(std::string_view itemId, int oldCount, int newCount, int64_t tracked, bool forceSave);
    void TrackItemsChange(std::string_view itemId, int64_t change);

    // Set by designers
    std::vector<DefaultEquip> defaultEquips;

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    std::map<std::string, int, std::less<>> boughtItems;
    std::vector<std::string> unlockedItems;
};
