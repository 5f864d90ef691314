#include "Common/Database/DatabaseManager.h"
#include "Common/Clothes/CustomClothesInfo.h"
#include "Common/Item/CurrencyInfo.h"
#include "Common/Item/ItemInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"

#include "Engine/Testing/WorldTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class DatabaseManagerTest : public WorldTest
{
protected:
    // A catalogue with an item, a currency, a weapon and two pieces of clothing.
    DatabaseManager& Catalogue(const std::string& moreCurrencies = "")
    {
        ContentFiles::Define("Items", R"({"class": "ItemDatabase", "entities": [
            {"class": "ItemInfo", "itemName": "Item/RepairKit", "shopCategory": "Items", "maxCount": 5}]})");
        ContentFiles::Define("Currencies", R"({"class": "CurrencyDatabase", "entities": [
            {"class": "CurrencyInfo", "currencyName": "Currency/Money"})" +
                                               moreCurrencies + "]}");
        ContentFiles::Define("Weapons", R"({"class": "WeaponDatabase", "entities": [
            {"class": "RangeWeaponInfo", "weaponName": "Weapon/Pistol/G71", "ammoType": "Ammo/9mm", "damage": 12}]})");
        ContentFiles::Define("Clothes", R"({"class": "ClothesDatabase", "entities": [
            {"class": "ClothesInfo", "clothesName": "Clothes/Head/Hat/Hat1", "shopCategory": "Head", "clothesType": "Accessory"},
            {"class": "CustomClothesInfo", "clothesName": "Clothes/Leg/Pants/Pants1", "shopCategory": "Legs"}]})");

        DatabaseManager* manager =
            LoadScene(R"({"objects": [{"name": "Catalogue", "components": [{"class": "DatabaseManager",
                "itemDatabase": "/Items", "currencyDatabase": "/Currencies", "weaponDatabase": "/Weapons",
                "clothesDatabase": "/Clothes"}]}]})")
                .FindComponent<DatabaseManager>();
        manager->PostResolved();
        return *manager;
    }

    static std::vector<std::string> NamesOfAll(const auto& entries)
    {
        std::vector<std::string> names;
        for (const auto* entry : entries)
            names.push_back(entry->GetName());
        return names;
    }
};

TEST_F(DatabaseManagerTest, FindsEntriesByNameAndType)
{
    const DatabaseManager& catalogue = Catalogue();

    EXPECT_EQ(catalogue.GetInfo<ItemInfo>("Item/RepairKit").maxCount, 5);
    EXPECT_EQ(catalogue.GetInfo<IRangeWeapon>("Weapon/Pistol/G71").damage, 12.0f);
    EXPECT_THROW(catalogue.GetInfo<ItemInfo>("Currency/Money"), InvalidCastException);
    EXPECT_THROW(catalogue.GetInfo<ItemInfo>("item/repairkit"), KeyNotFoundException);
    EXPECT_EQ(catalogue.FindInfo<ItemInfo>("Currency/Money"), nullptr);
}

TEST_F(DatabaseManagerTest, TellsOnceWhichEntryThereIsNot)
{
    const DatabaseManager& catalogue = Catalogue();

    EXPECT_THAT(
        NamesOfAll(catalogue.FindInfos<ItemInfo>({"Item/Rope", "Item/RepairKit", "Item/Rope", "", "Item/None"})),
        ElementsAre("Item/RepairKit"));
    ExpectError("No entry 'Item/Rope' in the catalogue");
}

TEST_F(DatabaseManagerTest, ListsEntriesInTheOrderOfTheCatalogue)
{
    const DatabaseManager& catalogue = Catalogue();

    EXPECT_THAT(
        NamesOfAll(catalogue.GetAllInfoByType<ShopItemInfo>()),
        ElementsAre("Clothes/Head/Hat/Hat1", "Clothes/Leg/Pants/Pants1", "Item/RepairKit", "Weapon/Pistol/G71"));
    EXPECT_THAT(NamesOfAll(catalogue.GetAllInfoByShopCategory<ClothesInfo>(ShopCategory::Head)),
                ElementsAre("Clothes/Head/Hat/Hat1"));
}

TEST_F(DatabaseManagerTest, OfTwoEntriesOfOneNameTheFirstOneCounts)
{
    const auto& catalogue = Catalogue(R"(, {"class": "CurrencyInfo", "currencyName": "Ammo/9mm"},
        {"class": "CurrencyInfo", "currencyName": "Ammo/9mm", "titleKey": "Other"})");
    ExpectError("Two entries of the catalogue are named 'Ammo/9mm'");
    EXPECT_EQ(catalogue.GetInfo<CurrencyInfo>("Ammo/9mm").titleKey, "");
}

TEST(ClothesInfoTest, GivesTheFirstModelForACharacterElseTheCommonOne)
{
    World world;
    SceneObject& common = SceneObject::Create("Common");
    SceneObject& first = SceneObject::Create("First");
    CustomClothesInfo clothes;
    clothes.riggedModelTemplate = &common;
    clothes.customRiggedModels = {{PersType::Second, &first}, {PersType::Second, &common}};

    EXPECT_EQ(clothes.GetCustomRiggedModel(PersType::Second), &first);
    EXPECT_EQ(clothes.GetCustomRiggedModel(PersType::Third), &common);
}
