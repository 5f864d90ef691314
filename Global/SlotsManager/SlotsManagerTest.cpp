#include "Global/SlotsManager/SlotsManager.h"

#include "Common/Ability/AbilityInfo.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
class SlotsManagerTest : public ServicesTest, public Tracked
{
protected:
    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(, "SlotsManager", {"class": "DatabaseManager",
            "clothesDatabase": {"class": "ClothesDatabase", "entities": [
                {"class": "ClothesInfo", "clothesName": "Shirt", "occupiedSlots": ["Body", "Arms"]},
                {"class": "ClothesInfo", "clothesName": "Trousers", "occupiedSlots": ["Thighs", "Shins"]},
                {"class": "ClothesInfo", "clothesName": "Suit", "occupiedSlots": ["Body", "Arms", "Thighs"]}]},
            "weaponDatabase": {"class": "WeaponDatabase", "entities": [
                {"class": "RangeWeaponInfo", "weaponName": "Pistol", "weaponSlot": "Pistol",
                 "gameplayModelPrefab": {"WeaponModelHelper": {}},
                 "weaponIKSettings": {"ikPointsPrefab": "/Weapons/Holds/Pistol"}},
                {"class": "RangeWeaponInfo", "weaponName": "Revolver", "weaponSlot": "Pistol",
                 "gameplayModelPrefab": {"WeaponModelHelper": {}},
                 "weaponIKSettings": {"ikPointsPrefab": "/Weapons/Holds/Pistol"}},
                {"class": "RangeWeaponInfo", "weaponName": "Rifle", "weaponSlot": "Rifle",
                 "gameplayModelPrefab": {"WeaponModelHelper": {}},
                 "weaponIKSettings": {"ikPointsPrefab": "/Weapons/Holds/Pistol"}}]},
            "statSkillDatabase": {"class": "StatSkillDatabase", "entities": [
                {"class": "StatSkillInfo", "statSkillName": "Health"}]},
            "abilityDatabase": {"class": "AbilityDatabase", "entities": [
                {"class": "AbilityInfo", "abilityName": "A", "controllerType": "KickAbilityController", "isActiveAbility": true},
                {"class": "AbilityInfo", "abilityName": "B", "controllerType": "KickAbilityController", "isActiveAbility": true},
                {"class": "AbilityInfo", "abilityName": "C", "controllerType": "KickAbilityController", "isActiveAbility": true},
                {"class": "AbilityInfo", "abilityName": "D", "controllerType": "KickAbilityController", "isActiveAbility": true},
                {"class": "AbilityInfo", "abilityName": "Passive", "controllerType": "KickAbilityController"}]}})");
        Slots().AddListener<SlotsEquipmentEvent>(this, &SlotsManagerTest::OnChange);
        Slots().AddListener<WeaponEquipmentEvent>(this, &SlotsManagerTest::OnWeapon);
    }

    ISlotsManager& Slots() { return Bean<ISlotsManager>(); }
    void OnChange(const SlotsEquipmentEventParametrs& event) { events += ToText(event.equipmentType) + " "; }
    void OnWeapon(const WeaponEquipmentEventParametrs& event) { events += event.weaponName + " "; }

    void Equip(std::initializer_list<const char*> items)
    {
        for (const char* item : items)
            Slots().EquipItem(item);
    }

    std::string Equipped(std::string_view preview = {})
    {
        std::vector<const IInfo*> items;
        Slots().GetAllEquippedItems(items, preview);
        std::string names;
        for (const IInfo* item : items)
            names += item->GetName() + " ";
        return names;
    }

    std::string Abilities()
    {
        std::vector<EquippedAbility> abilities;
        Slots().GetAllEqippedAbilities(abilities);
        std::string names;
        for (const auto& [info, slot] : abilities)
            names += info->GetName() + std::to_string(slot) + " ";
        return names;
    }

    std::string events;
};
}

TEST_F(SlotsManagerTest, WhatSharesASlotIsTakenOff)
{
    StartGame();
    Equip({"Shirt", "Trousers", "Pistol", "Rifle", "Health"});
    EXPECT_EQ(events, "Cloth Cloth Pistol Weapon Rifle Weapon Skill ");
    EXPECT_EQ(Equipped("Suit"), "Health Pistol Rifle Suit ");
    EXPECT_EQ(Equipped("Revolver"), "Shirt Trousers Health Rifle Revolver ");

    Equip({"Suit", "Revolver"});
    EXPECT_EQ(Equipped(), "Suit Health Revolver Rifle ");
    EXPECT_EQ(Slots().GetClothInSlot(ClothesSlot::Shins), nullptr);
    EXPECT_EQ(Slots().GetClothInSlot(ClothesSlot::Thighs)->GetName(), "Suit");

    events.clear();
    Slots().UnequipItem("Health");
    Slots().UnequipItem("Pistol");
    EXPECT_EQ(events, "");
    Slots().UnequipItem("Revolver");
    EXPECT_EQ(events, "Weapon ");
    EXPECT_THROW(Slots().EquipItem("Suit"), std::invalid_argument);
    EXPECT_EQ(Equipped(), "Suit Health Rifle ");
}

TEST_F(SlotsManagerTest, AFourthAbilityPushesTheFirstOut)
{
    StartGame();
    Equip({"A", "Passive", "B", "C", "D"});
    EXPECT_EQ(Abilities(), "B0 C1 D2 Passive3 ");

    events.clear();
    Slots().EquipAbilityInSlot("Passive", 1);
    EXPECT_EQ(events, "Ability Ability ");
    EXPECT_EQ(Abilities(), "B0 Passive1 D2 ");
    EXPECT_THROW(Slots().EquipAbilityInSlot("B", 6), std::out_of_range);
    EXPECT_EQ(Abilities(), "B0 Passive1 D2 ");
}

TEST_F(SlotsManagerTest, EquipmentOutlivesTheProgram)
{
    StartGame();
    Equip({"Suit", "Rifle", "Health", "A", "Passive"});
    const std::string before = Equipped() + Abilities();
    Bean<IPreferenceManager>().EmergencySave();
    EndProgram();
    StartGame();
    EXPECT_EQ(Equipped() + Abilities(), before);

    // As another version of the game may have left it.
    using Names = std::set<std::string, std::less<>>;
    auto& preferences = Bean<IPreferenceManager>();
    preferences.SaveValue("EquippedClothes", Names{"Shirt", "Forgotten"});
    preferences.SaveValue("EquippedWeapons", Names{"Health", "Pistol"});
    preferences.SaveValue("EquippedAbilities", std::vector<std::string>{"Forgotten", "B"});
    preferences.EmergencySave();
    EndProgram();
    StartGame();
    EXPECT_EQ(Equipped() + Abilities(), "Shirt Health Pistol B B1 ");
    Equip({"A", "Passive"});
    EXPECT_EQ(Abilities(), "A0 B1 Passive3 ");
}
