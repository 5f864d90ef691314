#include "Common/Weapon/RangeWeaponInfo.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Shop/IShopView.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Inventory/UsableType.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
constexpr const char* Pistol = "Weapon/Pistol/G71"; // 15 rounds; in the hand of a new player

class InventoryManagerTest : public MissionTest
{
protected:
    IInventoryManager& Inventory() { return Bean<IInventoryManager>(); }
    IStorageManager& Storage() { return GlobalContext::Instance().GetBean<IStorageManager>(); }
    ISlotsManager& Slots() { return GlobalContext::Instance().GetBean<ISlotsManager>(); }
    const std::string& InHand() { return Inventory().GetCurrentWeaponInfo()->GetName(); }

    void Take(std::string_view weapon)
    {
        Storage().SetItemCount(weapon, 1);
        Slots().EquipItem(weapon);
    }

    void TakePistol()
    {
        while (InHand() != Pistol)
            Inventory().SwitchWeapon(true);
    }
};

TEST_F(InventoryManagerTest, SwitchesRoundAndRound)
{
    Take("Weapon/Melee/Machete");
    EXPECT_EQ(InHand(), "Weapon/Melee/Machete"); // what is new comes into the hand
    const int count = static_cast<int>(Inventory().GetEquippedWeapons().size());
    EXPECT_EQ(count, 3);
    for (const bool toRight : {true, false})
    {
        for (int i = 0; i < count; ++i)
            Inventory().SwitchWeapon(toRight);
        EXPECT_EQ(InHand(), "Weapon/Melee/Machete");
    }
    Inventory().ReplaceWeapon(17);
    EXPECT_EQ(InHand(), "Weapon/Melee/Machete");
}

TEST_F(InventoryManagerTest, ASkillImprovesTheWeaponInHandAtOnce)
{
    TakePistol();
    const auto damage = [this] { return Inventory().GetCurrentWeapon()->damage; };
    const float before = damage();
    Slots().EquipItem("Stat/Pistol/Damage/lvl1");
    EXPECT_NEAR(damage(), 1.2f * before, 0.01f);
    EXPECT_EQ(InHand(), Pistol);
}

TEST_F(InventoryManagerTest, ReloadingTakesWhatIsThere)
{
    TakePistol();
    struct
    {
        int loaded, carried, loadedAfter, carriedAfter;
    } const cases[] = {{3, 4, 7, 0}, {0, 40, 15, 25}, {15, 9, 15, 9}, {2, 0, 2, 0}};
    for (const auto& ammo : cases)
    {
        Inventory().SetInfinityAmmo(true);
        Storage().SetItemCount("Ammo/9mm", ammo.carried);
        Storage().SetItemCount(Storage().GetAmmoTypeCartridge(Pistol), ammo.loaded);
        Inventory().SetInfinityAmmo(false); // the counts are read anew
        Inventory().StartReloading();
        world.Run(1.5f);
        EXPECT_EQ(Inventory().GetLoadedAmmo(), ammo.loadedAfter) << ammo.loaded;
        EXPECT_EQ(Inventory().GetTotalAmmo(), ammo.carriedAfter) << ammo.loaded;
        EXPECT_EQ(Storage().GetItemCount("Ammo/9mm"), ammo.carriedAfter) << ammo.loaded;
    }
}

TEST_F(InventoryManagerTest, NobodyReloadsHisFists)
{
    TakePistol();
    Storage().SetItemCount("Ammo/9mm", 40);
    Inventory().DecreaseAmmo();
    Inventory().StartReloading();
    EXPECT_TRUE(Inventory().WeaponIsReloading());
    Inventory().ReplaceWeapon(0);
    EXPECT_FALSE(Inventory().WeaponIsReloading());
}

TEST_F(InventoryManagerTest, AQuestsWeaponReplacesAllOthersForAWhile)
{
    TakePistol();
    const int loaded = Inventory().GetLoadedAmmo();
    Inventory().EquipQuestWeapon("Weapon/Rifle/AAW1");
    Inventory().SwitchWeapon(true);
    EXPECT_EQ(InHand(), "Weapon/Rifle/AAW1");
    EXPECT_EQ(Inventory().GetEquippedWeapons().size(), 1u);
    Inventory().DecreaseAmmo();
    EXPECT_EQ(Inventory().GetLoadedAmmo(), 999);

    Inventory().UnequipQuestWeapon();
    EXPECT_EQ(InHand(), "Weapon/Melee/Fist");
    TakePistol();
    EXPECT_EQ(Inventory().GetLoadedAmmo(), loaded);
}

TEST_F(InventoryManagerTest, AJourneyLeavesTheWeaponInTheHand)
{
    const auto travel = [this](std::string_view mode)
    {
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(mode);
        world.Run(2.0f);
        RunUntil([] { return SceneContext::Exists() && Time::Scale() > 0.0f; });
    };
    Take("Weapon/Melee/Machete");
    TakePistol();
    travel("Mission/Arena/Waves");
    EXPECT_EQ(InHand(), Pistol);

    Inventory().EquipQuestWeapon("Weapon/Rifle/AAW1"); // which is only lent
    travel("GlobalGame");
    EXPECT_EQ(InHand(), Pistol);

    Inventory().SetInfinityAmmo(true);
    Storage().SetItemCount("Ammo/9mm", 0);
    Storage().SetItemCount(Storage().GetAmmoTypeCartridge(Pistol), 0);
    Inventory().SetInfinityAmmo(false);
    Inventory().PutAwayEmptyGun();
    EXPECT_EQ(InHand(), "Weapon/Melee/Fist");
    travel("Mission/Arena/Waves");
    EXPECT_EQ(InHand(), Pistol);
}

TEST_F(InventoryManagerTest, AVehicleTakesItsOwnWeaponsOnly)
{
    EXPECT_THROW(Inventory().EquipVehicleWeapon("", {}, 0), std::invalid_argument);
    EXPECT_THROW(Inventory().EquipVehicleWeapon(Pistol, {}, 0), std::runtime_error);
    EXPECT_TRUE(Inventory().CanChangeWeapon());
}

TEST_F(InventoryManagerTest, WhatChangesInsideAVehicleShowsOutside)
{
    Take("Weapon/Melee/Machete");
    Inventory().EquipVehicleWeapon("Weapon/Vehicle/AbramsGun", {}, 0);
    Slots().UnequipItem("Weapon/Melee/Machete");
    Inventory().UnequipVehicleWeapon();
    EXPECT_NE(InHand(), "Weapon/Melee/Machete");
    EXPECT_EQ(Inventory().GetEquippedWeapon()->GetName(), InHand());

    Inventory().EquipQuestWeapon("Weapon/Rifle/AAW1");
    Inventory().EquipVehicleWeapon("Weapon/Vehicle/AbramsGun", {}, 0);
    Inventory().UnequipQuestWeapon();
    Inventory().SetInfinityAmmo(false);          // as at the end of each quest
    EXPECT_FALSE(Inventory().CanChangeWeapon()); // the gun stays as it is
    EXPECT_EQ(Inventory().GetLoadedAmmo(), 999);
    Inventory().UnequipVehicleWeapon();
    EXPECT_EQ(InHand(), "Weapon/Melee/Fist");
}

TEST_F(InventoryManagerTest, AMedKitIsUsedWhenItIsNeededAndOnlyThen)
{
    world.Run(4.0f); // before that nothing hurts
    Storage().SetItemCount(UsableType::SmallMedkit, 2);
    const auto hurt = [&](float damage)
    {
        Player().Hit({.ownerId = Player().GetPlayerID(), .otherId = -1, .damage = damage});
        world.Run(0.1f);
    };
    Inventory().UseExtraUsable(UsableType::SmallMedkit); // healthy: it stays
    EXPECT_EQ(Storage().GetItemCount(UsableType::SmallMedkit), 3);
    hurt(Player().GetPlayerMaxHP() * 0.5f);
    EXPECT_EQ(Storage().GetItemCount(UsableType::SmallMedkit), 3);
    hurt(Player().GetPlayerMaxHP() * 0.35f);
    EXPECT_EQ(Storage().GetItemCount(UsableType::SmallMedkit), 2);
    EXPECT_GT(Player().GetPlayerHP(), Player().GetPlayerMaxHP() * 0.5f);

    Time::SetScale(0.0f); // as while he is asked whether he wants to live on
    hurt(Player().GetPlayerMaxHP() * 0.5f);
    EXPECT_EQ(Storage().GetItemCount(UsableType::SmallMedkit), 1);
}

TEST_F(InventoryManagerTest, MedKitsWaitWhileAQuestFreezesHealth)
{
    world.Run(4.0f);
    Player().Hit({.ownerId = Player().GetPlayerID(), .otherId = -1, .damage = Player().GetPlayerMaxHP() * 0.85f});
    Player().FreezeHp(true);
    Storage().SetItemCount(UsableType::SmallMedkit, 2);
    world.Run(0.1f);
    EXPECT_EQ(Storage().GetItemCount(UsableType::SmallMedkit), 2);
}

TEST_F(InventoryManagerTest, WhatIsBoughtIsNotUsedUpInTheShop)
{
    Player().AddArmor(-Player().GetPlayerArmor());
    GlobalContext::Instance().GetBean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
    Storage().SetItemCount(UsableType::Armor, 2);
    world.Run(0.5f);
    EXPECT_EQ(Storage().GetItemCount(UsableType::Armor), 2);
    GlobalContext::Instance().GetBean<ICanvasManager>().OpenSceneView();
    world.RunFrame(0.0f); // that in which he left, before anything hits him
    EXPECT_EQ(Storage().GetItemCount(UsableType::Armor), 1);
    EXPECT_GT(Player().GetPlayerArmor(), 0.0f);
}

TEST_F(InventoryManagerTest, ATapTooManyAfterTheLastOneOpensNoShop)
{
    const auto isShopOpen = [] { return GlobalContext::Instance().GetBean<IShopView>().IsActive(); };
    Player().AddArmor(-0.5f * Player().GetPlayerArmor());
    Storage().SetItemCount(UsableType::Armor, 1);
    Press(InputType::UseArmor);
    EXPECT_EQ(Storage().GetItemCount(UsableType::Armor), 0);
    Press(InputType::UseArmor);
    EXPECT_FALSE(isShopOpen());
    world.Run(0.5f);
    Press(InputType::UseArmor);
    EXPECT_TRUE(isShopOpen());
}

TEST_F(InventoryManagerTest, TheDeadDoNotGoShopping)
{
    Storage().SetItemCount(UsableType::SmallMedkit, 0);
    const auto isShopOpen = [] { return GlobalContext::Instance().GetBean<IShopView>().IsActive(); };
    Player().CallDie();
    Press(InputType::UseMedKit);
    EXPECT_FALSE(isShopOpen());
    RunUntil([&] { return Player().IsAlive(); });
    Press(InputType::UseMedKit);
    EXPECT_TRUE(isShopOpen());
}
}
