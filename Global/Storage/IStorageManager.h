#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Global/Storage/Reward.h"

#include <string>
#include <string_view>
#include <vector>

class IInfo;
struct RewardItem;

class StorageEvent : public BaseEvent
{
};
class StorageChangeCountEvent : public StorageEvent
{
};

struct StorageEventParametrs
{
    std::string_view itemId; // for the length of the call
    int oldValue = 0;
    int newValue = 0;
};

// What the player has: a count for each item. Money, gems, the level and skill points are items too.
class IStorageManager : public virtual IBean, public IEventController<StorageEvent, StorageEventParametrs>
{
public:
    virtual int GetItemCount(std::string_view itemId) const = 0;
    bool IsItemBought(std::string_view itemId) const { return GetItemCount(itemId) > 0; }

    // A forced save writes to the device at once.
    virtual void SetItemCount(std::string_view itemId, int count, bool forceSave = false) = 0;

    // Never goes below 0.
    virtual void ChangeItemCount(std::string_view itemId, int amount, bool forceSave = false) = 0;

    virtual bool IsItemUnlocked(std::string_view itemId) const = 0;
    virtual void UnlockItem(std::string_view itemId) = 0;

    // The item that counts the rounds loaded in a weapon.
    virtual std::string GetAmmoTypeCartridge(std::string_view weaponName) const = 0;

    virtual void GiveReward(const Reward& reward) = 0;

    // Adds a row for each reward that can be shown.
    template <std::derived_from<Reward> R>
    void GetUIRewardItems(const std::vector<R>& rewards, std::vector<RewardItem>& items) const
    {
        for (const R& reward : rewards)
            AddUIRewardItem(reward, items);
    }
    virtual void AddUIRewardItem(const Reward& reward, std::vector<RewardItem>& items) const = 0;

    // Adds the catalogue's entry of everything that the player has.
    virtual void GetAllItems(std::vector<const IInfo*>& items) const = 0;

    int Money() const { return GetItemCount("Currency/Money"); }
    int Gems() const { return GetItemCount("Currency/Gems"); }
    int Lvl() const { return GetItemCount("Currency/Level"); }
    int SkillPoints() const { return GetItemCount("Currency/SkillPoints"); }
    void SetMoney(int count) { SetItemCount("Currency/Money", count); }
    void SetGems(int count) { SetItemCount("Currency/Gems", count); }
    void SetLvl(int count) { SetItemCount("Currency/Level", count); }
    void SetSkillPoints(int count) { SetItemCount("Currency/SkillPoints", count); }
};
