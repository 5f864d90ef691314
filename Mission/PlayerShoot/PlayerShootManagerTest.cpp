#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Engine/Testing/AllocationCount.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Testing/ShootingTargets.h"

#include <algorithm>
#include <numeric>

namespace
{
// The player looks at a wide target, five metres ahead.
class PlayerShootManagerTest : public MissionTest
{
protected:
    PlayerShootManagerTest() { target = &targets.Add(-1001, {0.0f, 2.0f, 5.5f}, {30.0f, 30.0f, 1.0f}); }

    // Puts a loaded weapon into the player's hand.
    void Take(std::string_view weapon, std::string_view ammo, int loaded, int carried = 0)
    {
        auto& storage = GlobalContext::Instance().GetBean<IStorageManager>();
        storage.SetItemCount(weapon, 1);
        storage.SetItemCount(ammo, carried);
        storage.SetItemCount(storage.GetAmmoTypeCartridge(weapon), loaded);
        auto& slots = GlobalContext::Instance().GetBean<ISlotsManager>();
        if (!slots.IsItemEquipped(weapon))
            slots.EquipItem(weapon);
        const auto isInHand = [&] { return Bean<IInventoryManager>().GetCurrentWeaponInfo()->GetName() == weapon; };
        for (size_t i = Bean<IInventoryManager>().GetEquippedWeapons().size(); i > 0 && !isInHand(); --i)
            Bean<IInventoryManager>().SwitchWeapon(true);
        world.Run(0.5f);
        ASSERT_TRUE(isInHand());
    }

    void Shoot(float seconds)
    {
        Hold(InputType::Shoot, 1.0f);
        world.Run(seconds);
        Hold(InputType::Shoot, 0.0f);
        world.Run(0.05f);
    }

    int Loaded() { return Bean<IInventoryManager>().GetLoadedAmmo(); }
    float Damage() const
    {
        return std::accumulate(targets.hits.begin(), targets.hits.end(), 0.0f,
                               [](float sum, const HitParams& hit) { return sum + hit.damage; });
    }

    ShootingTargets& targets = ShootingTargets::Make(Bean<IUniversalDialer>());
    SceneObject* target;
};

TEST_F(PlayerShootManagerTest, TheBulletsOfAShotgunShareItsDamage)
{
    Take("Weapon/Shotgun/T4", "Ammo/12cal", 6);
    Shoot(0.3f);
    EXPECT_EQ(targets.hits.size(), 8u);
    EXPECT_GE(Damage(), 95.9f);
    EXPECT_EQ(Loaded(), 5);
}

TEST_F(PlayerShootManagerTest, ATapIsWorthOneShotButAMinigunMustBeHeld)
{
    struct
    {
        const char *weapon, *ammo;
        int shots;
    } const cases[] = {{"Weapon/Pistol/G71", "Ammo/9mm", 1},
                       {"Weapon/Rifle/MA", "Ammo/5.56mm", 1},
                       {"Weapon/Shotgun/T4", "Ammo/12cal", 1},
                       {"Weapon/Heavy/FlameThrower", "Ammo/Energy", 1},
                       {"Weapon/Heavy/Minigun", "Ammo/5.56mm", 0}};
    for (const auto& gun : cases)
    {
        Take(gun.weapon, gun.ammo, 6);
        for (const float seconds : {0.02f, 0.06f, 0.1f, 0.14f})
        {
            const int before = Loaded();
            Shoot(seconds);
            world.Run(1.0f);
            EXPECT_EQ(before - Loaded(), gun.shots) << gun.weapon << " " << seconds;
        }
    }
}

// Else its fire would be seen at his hip.
TEST_F(PlayerShootManagerTest, FiresAfterAPictureWithTheGunUpHoweverLongAFrameTakes)
{
    Take("Weapon/Rifle/MA", "Ammo/5.56mm", 6);
    Hold(InputType::Shoot, 1.0f);
    world.RunFrame(0.08f);
    EXPECT_EQ(Loaded(), 6);
    world.RunFrame(0.08f);
    EXPECT_EQ(Loaded(), 5);
}

// By a sprinter, or by one whose hands hold the parachute's lines.
TEST_F(PlayerShootManagerTest, AGunThatWasPutAwayIsSeenWithItsShot)
{
    const auto isSeen = [this]
    { return Player().GetCurrentPlayerPresenter().GetMuzzleTransform()->IsActiveInHierarchy(); };
    const auto tryTaps = [&]
    {
        for (const float seconds : {0.02f, 0.1f})
        {
            world.Run(2.0f);
            EXPECT_FALSE(isSeen());
            const int before = Loaded();
            Shoot(seconds);
            world.Run(0.2f);
            EXPECT_EQ(before - Loaded(), 1);
            EXPECT_TRUE(isSeen());
        }
    };
    Take("Weapon/Heavy/FlameThrower", "Ammo/Energy", 6);
    Hold(InputType::VerticalMove, -1.0f);
    Hold(InputType::Sprint, 1.0f);
    tryTaps();

    Hold(InputType::VerticalMove, 0.0f);
    Player().TeleportPlayer({0.0f, 200.0f, 0.0f}, {}, true);
    world.Run(3.0f);
    Hold(InputType::Parachute, 1.0f);
    tryTaps();
}

TEST_F(PlayerShootManagerTest, EachShareOfTheFireRateCounts)
{
    Take("Weapon/SMG/AS2", "Ammo/9mm", 30);
    const float rate = dynamic_cast<const IRangeWeapon&>(*Bean<IInventoryManager>().GetCurrentWeapon()).fireRate;
    Shoot(2.0f);
    EXPECT_NEAR(30 - Loaded(), 2.0f * rate, 2.0f);
    EXPECT_EQ(static_cast<int>(targets.hits.size()), 30 - Loaded());
}

TEST_F(PlayerShootManagerTest, WhoeverHoldsTheTriggerNeverLowersTheWeapon)
{
    Take("Weapon/SMG/AS2", "Ammo/9mm", 30);
    Hold(InputType::Shoot, 1.0f);
    world.Run(0.1f);
    for (int i = 0; i < 60; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        ASSERT_TRUE(Bean<IPlayerShootManager>().IsShooting()) << i;
    }
    EXPECT_LT(Loaded(), 30);
    Shoot(0.0f);
    EXPECT_FALSE(Bean<IPlayerShootManager>().IsShooting());
}

TEST_F(PlayerShootManagerTest, ModificationsSendBulletsOnToOthers)
{
    constexpr int Neighbour = -1002, Behind = -1003;
    targets.Add(Neighbour, {1.0f, 2.0f, 8.0f}).Add<Hittable>(); // the first one stands in the way
    targets.Add(Behind, {0.0f, 4.0f, -6.0f}, {60.0f, 60.0f, 1.0f});
    struct
    {
        const char *weapon, *ammo;
        int further;
    } const cases[] = {{"Weapon/Pistol/G71", "Ammo/9mm", Behind}, {"Weapon/Rifle/MA", "Ammo/5.56mm", Neighbour}};
    for (const auto& gun : cases)
        for (const bool isModded : {false, true})
        {
            auto& mods = Bean<IWeaponModsManager>();
            if (isModded)
                mods.SetInstaledModLevels(gun.weapon, mods.GetModMaxLevels(gun.weapon));
            Take(gun.weapon, gun.ammo, 10);
            targets.hits.clear();
            Shoot(1.0f);
            EXPECT_EQ(std::ranges::count(targets.hits, gun.further, &HitParams::ownerId) > 0, isModded) << gun.weapon;
        }
}

TEST_F(PlayerShootManagerTest, AVehicleKeepsItsGunWhateverAQuestGives)
{
    auto& inventory = Bean<IInventoryManager>();
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0.0f, 1.5f, 1.0f});
    inventory.EquipVehicleWeapon("Weapon/Vehicle/AbramsMiniGun", {&muzzle}, 0);
    for (const bool hasQuestWeapon : {false, true})
    {
        if (hasQuestWeapon)
            inventory.EquipQuestWeapon("Weapon/Rifle/AAW1");
        targets.hits.clear();
        Shoot(1.0f);
        EXPECT_GT(targets.hits.size(), 5u) << hasQuestWeapon;
    }
}

TEST_F(PlayerShootManagerTest, AnEmptyWeaponIsLoadedAndGoesOn)
{
    Take("Weapon/Pistol/TaurBull", "Ammo/9mm", 1, 4);
    Shoot(1.0f);
    EXPECT_EQ(targets.hits.size(), 1u);
    EXPECT_TRUE(Bean<IInventoryManager>().WeaponIsReloading());
    world.Run(2.0f);
    EXPECT_EQ(Loaded(), 4);
    EXPECT_EQ(Bean<IInventoryManager>().GetTotalAmmo(), 0);
    Shoot(0.3f);
    EXPECT_EQ(targets.hits.size(), 2u);

    // Without a round left the player fights on with his fists, until he finds some.
    Shoot(4.0f);
    EXPECT_EQ(Loaded(), 0);
    EXPECT_EQ(Bean<IInventoryManager>().GetCurrentWeaponInfo()->GetName(), "Weapon/Pistol/TaurBull");
    Shoot(0.3f);
    EXPECT_EQ(Bean<IInventoryManager>().GetCurrentWeaponInfo()->GetName(), "Weapon/Melee/Fist");
    GlobalContext::Instance().GetBean<IStorageManager>().ChangeItemCount("Ammo/9mm", 5);
    EXPECT_EQ(Bean<IInventoryManager>().GetCurrentWeaponInfo()->GetName(), "Weapon/Pistol/TaurBull");
}

TEST_F(PlayerShootManagerTest, ARocketHitsAndExplodesWhereThePlayerAims)
{
    Take("Weapon/Heavy/RPG", "Ammo/Rocket", 1);
    Shoot(0.2f);
    world.Run(1.0f);
    ASSERT_EQ(targets.hits.size(), 1u);
    EXPECT_NEAR(targets.hits[0].hitPos.z, 5.0f, 0.2f);
    ASSERT_EQ(targets.blasts.size(), 1u);
    EXPECT_GT(targets.blasts[0].damage, 100.0f);
}

TEST_F(PlayerShootManagerTest, ACannonHasItsFireAtItsMuzzle)
{
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0.0f, 1.5f, 1.0f});
    Bean<IInventoryManager>().EquipVehicleWeapon("Weapon/Vehicle/AbramsGun", {&muzzle}, 0);
    Shoot(0.2f);
    EXPECT_EQ(muzzle.ChildCount(), 1);
}

TEST_F(PlayerShootManagerTest, WhatExplodesFliesToTheCrosshairWhoeverAttacksFromTheSide)
{
    world.Run(4.0f); // before that nothing hurts
    target->SetPosition({0.0f, 2.0f, 14.0f});
    auto& people = Bean<INPCManager>();
    for (const auto& [weapon, ammo] :
         {std::pair{"Weapon/Heavy/RPG", "Ammo/Rocket"}, {"Weapon/Grenade/Usual", "Ammo/Grenade"}})
    {
        SCOPED_TRACE(weapon);
        Take(weapon, ammo, 1);
        const int boxer = people.SpawnSmartNPC("NPC/Boxer1", {-3.0f, 0.0f, 0.0f}, Quaternion::Identity);
        people.SetNPCBehaviour(boxer, NPCBehaviourType::ChaseAndAttackPlayer);
        RunUntil([&] { return people.IsNPCAttacking(boxer, Player().GetPlayerID()); });
        targets.blasts.clear();
        Shoot(0.2f);
        world.Run(0.3f);
        people.ForcedRemoveObjectByID(boxer);
        world.Run(4.5f);
        EXPECT_EQ(targets.blasts.size(), 1u);
        EXPECT_GT(Player().GetPlayerHP(), 0.7f * Player().GetPlayerMaxHP());
    }
}

TEST_F(PlayerShootManagerTest, APasserByIsOnlyMeantWhenNothingElseIs)
{
    auto& people = Bean<INPCManager>();
    Take("Weapon/Pistol/G71", "Ammo/9mm", 10);
    const Ray sight = Bean<ICameraManager>().GetShootRay();
    const Vector3 beside = sight.At(7.0f).Flat() + Vector3::Right * 0.55f;
    const int passerBy = people.SpawnSmartNPC("NPC/SimpleMan1", beside, {});
    people.SetNPCBehaviour(passerBy, NPCBehaviourType::QuestActor1);
    people.SetNPCCurrentHP(passerBy, 1e6f);
    target->SetPosition({0.0f, 2.0f, 12.0f});
    for (const bool hasTarget : {true, false})
    {
        target->Get<ShootingTarget>()->id = hasTarget ? -1001 : -1;
        world.Run(0.1f);
        targets.hits.clear();
        Shoot(0.5f);
        EXPECT_EQ(!targets.hits.empty(), hasTarget);
    }
}

TEST_F(PlayerShootManagerTest, MeetsWhoAttacksFromBehindUnderTheCrosshair)
{
    auto& people = Bean<INPCManager>();
    Take("Weapon/Pistol/G71", "Ammo/9mm", 10);
    const Vector3 behind = Bean<ICameraManager>().GetShootRay().At(1.0f).Flat();
    ASSERT_LT(behind.z, -0.5f);
    const int boxer = people.SpawnSmartNPC("NPC/Boxer1", behind, {});
    people.SetNPCBehaviour(boxer, NPCBehaviourType::ChaseAndAttackPlayer);
    people.SetNPCCurrentHP(boxer, 1.0f);
    world.Run(0.1f);
    ASSERT_EQ(Bean<ICameraManager>().GetCameraFocus(-1.0f).hittedId, boxer);
    Shoot(0.1f);
    EXPECT_TRUE(targets.hits.empty());
    EXPECT_FALSE(people.IsNPCAlive(boxer));
}

TEST_F(PlayerShootManagerTest, ExplosiveBulletsSpareWhoeverFiresThem)
{
    world.Run(4.0f); // before that nothing hurts
    target->SetPosition({0.0f, 2.0f, 2.0f});
    Take("Weapon/Rifle/TF9", "Ammo/5.56mm", 12);
    Shoot(1.0f);
    EXPECT_GE(targets.blasts.size(), 2u);
    EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP());
}

TEST_F(PlayerShootManagerTest, TheLastGrenadeTakesItsWeaponAlong)
{
    Take("Weapon/Grenade/Usual", "Ammo/Grenade", 1);
    Shoot(0.2f);
    world.Run(4.5f);
    EXPECT_EQ(targets.blasts.size(), 1u);
    EXPECT_FALSE(GlobalContext::Instance().GetBean<IStorageManager>().IsItemBought("Weapon/Grenade/Usual"));
    EXPECT_EQ(Bean<IInventoryManager>().GetCurrentWeaponInfo()->GetName(), "Weapon/Melee/Fist");
}

TEST_F(PlayerShootManagerTest, AKineticWeaponHoldsAndThrows)
{
    Take("Weapon/Heavy/Gravigun", "Ammo/GravityCharge", 500);
    Shoot(0.06f);
    EXPECT_TRUE(targets.grabs.empty()) << "a tap is not enough";
    Shoot(1.0f);
    ASSERT_GT(targets.grabs.size(), 10u);
    EXPECT_NEAR(targets.grabs.back().Length(), 50.0f, 0.1f);
    EXPECT_GT(targets.grabs.back().z, 40.0f);
    EXPECT_GE(targets.grabEnds, 1);

    // The weapon is changed while it holds.
    Hold(InputType::Shoot, 1.0f);
    world.Run(0.3f);
    const int ends = targets.grabEnds;
    Bean<IInventoryManager>().SwitchWeapon(true);
    EXPECT_EQ(targets.grabEnds, ends + 1);
}

TEST_F(PlayerShootManagerTest, ShotsAskForNoMemory)
{
    Take("Weapon/Shotgun/T4", "Ammo/12cal", 400);
    Shoot(8.0f);
    targets.hits.reserve(5000);
    Hold(InputType::Shoot, 1.0f);
    int allocations = 1000;
    for (int i = 0; i < 40 && allocations > 0; ++i) // other services ask for some now and then
    {
        const size_t hits = targets.hits.size();
        const AllocationCount count;
        world.Run(0.85f);
        if (targets.hits.size() > hits)
            allocations = std::min(allocations, count.Get());
    }
    EXPECT_EQ(allocations, 0);
}
}
