#include "Mission/Pickups/IPickupManager.h"

#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Physics/Collider.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class PickupManagerTest : public MissionTest
{
protected:
    int Money() { return Bean<IStorageManager>().GetItemCount("Currency/Money"); }
    IPickupManager& Pickups() { return Bean<IPickupManager>(); }
    static constexpr const char* Notes = "Pickup/Currency/Money";
};
}

TEST_F(PickupManagerTest, OneIsTakenInEachFrameAndComesBack)
{
    const int start = Money();
    const Vector3 feet = Player().GetPlayerPosition();
    const int gone = Pickups().CreatePickupNonConsumable(Notes, 5, feet, {}, true);
    const int back = Pickups().CreatePickupConsumable(Notes, 30, feet, {}, 2.0f, false);
    world.RunFrame(0.02f);
    EXPECT_EQ(Money(), start + 30);
    world.RunFrame(0.02f);
    EXPECT_EQ(Money(), start + 35);
    world.Run(1.5f);
    EXPECT_EQ(Money(), start + 35);
    EXPECT_FALSE(Pickups().IsContainsParentId(gone));
    world.Run(1.0f);
    EXPECT_EQ(Money(), start + 65);
    EXPECT_TRUE(Pickups().RemovePickup(back));
    EXPECT_FALSE(Pickups().RemovePickup(back));
}

TEST_F(PickupManagerTest, OldLootGoesWhenThereIsTooMuch)
{
    const int kept = Pickups().CreatePickupNonConsumable(Notes, 5, {0, 0, 20}, {}, false);
    const int oldest = Pickups().CreatePickupNonConsumable(Notes, 5, {0, 0, 20}, {}, true);
    int newest = 0;
    for (int i = 0; i < 150; ++i)
        newest = Pickups().CreatePickupNonConsumable(Notes, 5, {0, 0, 20}, {}, true);
    EXPECT_FALSE(Pickups().IsContainsParentId(oldest));
    EXPECT_TRUE(Pickups().IsContainsParentId(kept));
    EXPECT_TRUE(Pickups().IsContainsParentId(newest));
}

TEST_F(PickupManagerTest, ThrownOnesLieWhereTheyLand)
{
    const int start = Money();
    const int far = Pickups().CreatePickupFlyOut(Notes, 5, {0, 1, 150}, true, {}, nullptr);
    const int thrown = Pickups().CreatePickupFlyOut(Notes, 5, {0, 1, 3}, true, {0, 4, 3}, nullptr);
    world.Run(0.5f);
    EXPECT_FALSE(Pickups().IsContainsParentId(far));
    world.Run(2.0f);
    EXPECT_TRUE(Pickups().IsContainsParentId(thrown));
    for (float z = 4.5f; z < 9.0f; z += 0.5f)
    {
        Player().TeleportPlayer({0, 0, z}, {}, true);
        world.RunFrame(0.02f);
    }
    EXPECT_EQ(Money(), start + 5);
}

TEST_F(PickupManagerTest, WhatIsDroppedInTheAirOrThroughAWallCanBeTaken)
{
    const Vector3 dropped = Pickups().FindDropPlace({0.0f, 6.0f, 3.0f}, {1.0f, 0.0f, 0.0f});
    EXPECT_NEAR(dropped.y, 0.0f, 0.2f);
    EXPECT_NEAR(dropped.x, 1.0f, 0.01f);

    SceneObject& wall = SceneObject::Create("Wall");
    wall.Add<BoxCollider>();
    wall.SetPosition({0.8f, 0.5f, 3.0f});
    EXPECT_NEAR(Pickups().FindDropPlace({0.0f, 0.0f, 3.0f}, {1.0f, 0.0f, 0.0f}).x, 0.0f, 0.01f);
}

TEST_F(PickupManagerTest, WhatFallsOnAVehicleLiesBesideIt)
{
    Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/Car/Taxi", {"NPC/SimpleMan1"}, {0.0f, 0.1f, 20.0f}, {}, -1.0f);
    for (const float side : {-1.0f, 1.0f})
    {
        const Vector3 place = Pickups().FindDropPlace({0.2f * side, 2.0f, 20.0f}, {});
        EXPECT_NEAR(place.y, 0.0f, 0.05f);
        EXPECT_NEAR(place.x * side, 1.4f, 0.3f);
    }
}

TEST_F(PickupManagerTest, AFoundWeaponIsAtHandUnlessAnotherTakesItsPlace)
{
    const auto take = [this](const char* weapon)
    {
        Pickups().CreatePickupNonConsumable(weapon, 1, Player().GetPlayerPosition(), {}, true);
        world.RunFrame(0.02f);
    };
    auto& storage = Bean<IStorageManager>();
    auto& slots = Bean<ISlotsManager>();
    take("Pickup/Weapon/T4");
    EXPECT_TRUE(slots.IsItemEquipped("Weapon/Shotgun/T4"));
    const int rounds = storage.GetItemCount(storage.GetAmmoTypeCartridge("Weapon/Shotgun/T4"));
    EXPECT_GT(rounds, 0);

    take("Pickup/Weapon/T4");
    EXPECT_EQ(storage.GetItemCount("Weapon/Shotgun/T4"), 1);
    EXPECT_EQ(storage.GetItemCount("Ammo/12cal"), rounds);

    const auto& inventory = Bean<IInventoryManager>();
    EXPECT_EQ(inventory.GetCurrentWeaponInfo()->GetName(), "Weapon/Shotgun/T4");
    Press(InputType::Shoot);
    world.Run(0.4f);
    take("Pickup/Weapon/RocketLauncher");
    EXPECT_TRUE(slots.IsItemEquipped("Weapon/Heavy/RPG"));
    EXPECT_EQ(inventory.GetCurrentWeaponInfo()->GetName(), "Weapon/Shotgun/T4") << "in the middle of a fight";

    take("Pickup/Weapon/SelfieStick");
    take("Pickup/Weapon/HockeyStick");
    take("Pickup/Weapon/Baguette");
    EXPECT_TRUE(storage.IsItemBought("Weapon/Melee/Bagette"));
    EXPECT_TRUE(slots.IsItemEquipped("Weapon/Melee/HockeyClub")) << "the best of them";
}
