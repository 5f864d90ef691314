#include "Bindero/Core/Inject.h"
#include "Common/RewardUI/RewardItem.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/ICryptographyManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/QuietTracking.h"
#include "Global/Testing/ServicesTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
// What neighbours were told, in order.
std::vector<std::string> storageTold;

class TestTracking final : public Component, public QuietTracking
{
public:
    void TrackEvent(TrackingId id, int count) override
    {
        storageTold.push_back(::ToText(id) + " " + std::to_string(count));
    }
};
const ComponentClass<TestTracking> trackingClass{"TestTracking"};

class TestStatistics final : public Component, public IGameStatisticsManager
{
public:
    void SendEvent(GameStatisticsType type, int count) override
    {
        storageTold.push_back(::ToText(type) + " " + std::to_string(count));
    }
    void SendEvent(GameStatisticsType, float) override {}
    void SendEvent(GameStatisticsType, std::string_view, float) override {}
    float GetRate(GameStatisticsType) const override { return 0.0f; }
    const Rates& GetRates(GameStatisticsType) const override { return rates; }
    const GameStatisticsInfo& GetInfos() const override { throw std::logic_error("no rows"); }
    Rates rates;
};
const ComponentClass<TestStatistics> statisticsClass{"TestStatistics"};

class StorageManagerTest : public ServicesTest, public Tracked
{
protected:
    StorageManagerTest() { storageTold.clear(); } // of what other tests did

    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences +
                      R"(, "TestTracking", "TestStatistics", "SlotsManager",
            {"class": "DatabaseManager",
                "ammoDatabase": {"class": "AmmoDatabase", "entities": [{"class": "AmmoInfo", "ammoName": "Ammo/9mm"}]},
                "currencyDatabase": {"class": "CurrencyDatabase",
                    "entities": [{"class": "CurrencyInfo", "currencyName": "Currency/Money"}]},
                "statSkillDatabase": {"class": "StatSkillDatabase",
                    "entities": [{"class": "StatSkillInfo", "statSkillName": "Stat/Run/lvl1"}]},
                "clothesDatabase": {"class": "ClothesDatabase",
                    "entities": [{"class": "ClothesInfo", "clothesName": "Clothes/Cap"}]},
                "weaponDatabase": {"class": "WeaponDatabase", "entities": [
                    {"class": "FistWeaponInfo", "weaponName": "Weapon/Fist",
                     "gameplayModelPrefab": {"WeaponModelHelper": {}}},
                    {"class": "RangeWeaponInfo", "weaponName": "Weapon/Pistol", "weaponSlot": "Pistol", "ammoType": "Ammo/9mm", "maxAmmo": 7,
                     "gameplayModelPrefab": {"WeaponModelHelper": {}},
                     "weaponIKSettings": {"ikPointsPrefab": "/Weapons/Holds/Pistol"}},
                    {"class": "RangeWeaponInfo", "weaponName": "Weapon/Laser", "ammoType": "Ammo/None"}]}},
            {"class": "StorageManager", "defaultEquips": [
                {"name": "Weapon/Fist", "count": 1, "needEquip": true}, {"name": "Currency/Money", "count": 80}]})");
        Storage().AddListener<StorageChangeCountEvent>(this, &StorageManagerTest::OnChange, EventContextType::Global);
    }

    void OnChange(const StorageEventParametrs& event)
    {
        storageTold.push_back(std::string(event.itemId) + " " + std::to_string(event.oldValue) + " -> " +
                              std::to_string(event.newValue));
    }

    std::vector<std::string> Told() { return std::exchange(storageTold, {}); }
    IStorageManager& Storage() { return Bean<IStorageManager>(); }
};
}

TEST_F(StorageManagerTest, ANewPlayerIsEquippedOnce)
{
    StartGame();
    EXPECT_THAT(Told(), ElementsAre("MoneyEarned 80"));
    EXPECT_EQ(Storage().Money(), 80);
    EXPECT_TRUE(Bean<ISlotsManager>().IsItemEquipped("Weapon/Fist"));
    Bean<ISlotsManager>().UnequipItem("Weapon/Fist");
    Storage().UnlockItem("Weapon/Pistol");
    Storage().UnlockItem("Weapon/Pistol");
    Storage().ChangeItemCount("Currency/Money", 5);
    Told();

    EndProgram();
    StartGame();
    EXPECT_THAT(Told(), IsEmpty());
    EXPECT_EQ(Storage().Money(), 85);
    EXPECT_TRUE(Storage().IsItemUnlocked("Weapon/Pistol"));
    EXPECT_FALSE(Storage().IsItemBought("Weapon/Pistol"));
    EXPECT_FALSE(Bean<ISlotsManager>().IsItemEquipped("Weapon/Fist"));
}

TEST_F(StorageManagerTest, ABoughtSkillCountsEvenAfterAReleaseWithoutIt)
{
    StartGame();
    Storage().SetItemCount("Stat/Run/lvl1", 1);
    Storage().SetItemCount("Clothes/Cap", 1);
    EndProgram();
    StartGame();
    EXPECT_TRUE(Bean<ISlotsManager>().IsItemEquipped("Stat/Run/lvl1"));
    EXPECT_FALSE(Bean<ISlotsManager>().IsItemEquipped("Clothes/Cap")) << "he may have taken it off himself";
}

TEST_F(StorageManagerTest, ChangesAreToldAndTracked)
{
    StartGame();
    IStorageManager& storage = Storage();
    Told();
    storage.SetItemCount("Currency/Money", 50);
    EXPECT_THAT(Told(), ElementsAre("Currency/Money 80 -> 50", "MoneySpent 30", "SpendMoney 30"));
    storage.SetItemCount("Currency/Money", 50);
    storage.ChangeItemCount("Currency/Money", 0);
    storage.ChangeItemCount("Unknown", -5);
    EXPECT_THAT(Told(), IsEmpty());
    storage.ChangeItemCount("Currency/Money", -100);
    EXPECT_THAT(Told(), ElementsAre("Currency/Money 50 -> 0", "MoneySpent 100", "SpendMoney 100"))
        << "the requested amount";
    storage.SetItemCount("Item/Armor", 2);
    EXPECT_THAT(Told(), ElementsAre("Item/Armor 0 -> 2"));
    storage.ChangeItemCount("Item/Armor", -1);
    EXPECT_THAT(Told(), ElementsAre("Item/Armor 2 -> 1", "ArmorUsed 1"));

    storage.SetMoney(INT32_MAX - 1);
    storage.ChangeItemCount("Currency/Money", 100);
    EXPECT_EQ(storage.Money(), INT32_MAX);
    storage.SetMoney(INT32_MIN);
    EXPECT_EQ(Told().back(), "SpendMoney 2147483647");
}

TEST_F(StorageManagerTest, AForcedSaveIsOnTheDeviceAtOnce)
{
    StartGame();
    Storage().ChangeItemCount("Currency/Money", 20, true);
    const std::string entry = Bean<ICryptographyManager>().Encrypt("names") + "BoughtItems";
    const std::string saved = KeyValueStore::Main().GetText(entry);
    Storage().ChangeItemCount("Currency/Money", 20);
    EXPECT_EQ(KeyValueStore::Main().GetText(entry), saved);
    EXPECT_FALSE(saved.empty());
}

TEST_F(StorageManagerTest, RewardsDependOnWhatTheyAre)
{
    StartGame();
    const struct
    {
        const char* name;
        int count;
        int first; // how many there are afterwards
        int second;
    } cases[] = {
        {"Weapon/Pistol", 1, 1, 1},       {"Weapon/Laser", 1, 1, 1}, {"Clothes/Cap", 3, 1, 1},
        {"Currency/Money", 20, 100, 120}, {"Unknown", 2, 2, 4},
    };
    for (const auto& [name, count, first, second] : cases)
    {
        Storage().GiveReward({name, count});
        EXPECT_EQ(Storage().GetItemCount(name), first) << name;
        Storage().GiveReward({name, count});
        EXPECT_EQ(Storage().GetItemCount(name), second) << name;
    }
    EXPECT_TRUE(Bean<ISlotsManager>().IsItemEquipped("Weapon/Pistol"));
    EXPECT_EQ(Storage().GetItemCount("Ammo/9mm"), 4) << "half of what the weapon takes";
    EXPECT_EQ(Storage().GetItemCount("Ammo/None"), 0);

    std::vector<RewardItem> rows;
    Storage().GetUIRewardItems(std::vector<Reward>{{"Unknown", 1}, {"Ammo/9mm", 5}, {"Clothes/Cap", 1}}, rows);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_TRUE(rows[0].amount == 5 && rows[0].isPlural && rows[0].isWeaponReward);
    EXPECT_FALSE(rows[1].isPlural || rows[1].isWeaponReward);

    std::vector<const IInfo*> owned;
    Storage().GetAllItems(owned);
    EXPECT_EQ(owned.size(), 6u);
}
