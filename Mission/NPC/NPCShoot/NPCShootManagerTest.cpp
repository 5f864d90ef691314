#include "Mission/NPC/NPCShoot/NPCShootManager.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Engine/Physics/Collider.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class NPCShootManagerTest : public MissionTest
{
protected:
    NPCWeaponConfig Armed(std::string_view weapon, int clip, int reserve)
    {
        NPCWeaponConfig config;
        config.weapon = &Bean<IDatabaseManager>().GetInfo<NPCWeaponInfo>(weapon);
        config.cartridgeAmmo = clip;
        config.existingAmmo = reserve;
        return config;
    }
    INPCShootManager& Shooting() { return Bean<INPCShootManager>(); }
};
}

TEST_F(NPCShootManagerTest, ReloadsWhatIsLeft)
{
    NPCWeaponConfig pistol = Armed("NPCWeapon/Glock", 0, 11); // 8 in a clip, half a clip a second
    EXPECT_FALSE(Shooting().IsAvailableToShoot(pistol));
    world.Run(1.9f);
    EXPECT_FALSE(Shooting().IsAvailableToShoot(pistol));
    world.Run(0.2f);
    EXPECT_TRUE(Shooting().IsAvailableToShoot(pistol));
    EXPECT_EQ(pistol.cartridgeAmmo, 8);
    EXPECT_EQ(pistol.existingAmmo, 3);

    NPCWeaponConfig empty = Armed("NPCWeapon/Glock", 0, 0);
    NPCWeaponConfig fist = Armed("NPCWeapon/Fist", 0, 0);
    Shooting().IsAvailableToShoot(empty);
    world.Run(5.0f);
    EXPECT_FALSE(Shooting().IsAvailableToShoot(empty));
    EXPECT_FALSE(Shooting().IsAvailableToShoot(fist));
}

TEST_F(NPCShootManagerTest, FiresAtItsRateInLongFrames)
{
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0.0f, 50.0f, 0.0f});
    NPCWeaponConfig rifle = Armed("NPCWeapon/AK-47", 1000, 0); // 5 a second
    for (int frame = 0; frame < 100; ++frame)
    {
        world.RunFrame(0.1f);
        if (Shooting().IsAvailableToShoot(rifle))
            Shooting().NPCShoot(7, rifle, muzzle, muzzle.Position(), Vector3::Up);
    }
    EXPECT_NEAR(1000 - rifle.cartridgeAmmo, 50, 1);
}

TEST_F(NPCShootManagerTest, ShootsThroughNoWall)
{
    world.Run(4.0f); // until the player can be hurt
    SceneObject& player = Player().GetPlayerTransform();
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    const Vector3 eye{0.0f, 1.2f, 4.0f};
    muzzle.SetPosition(eye);
    NPCWeaponConfig shotgun = Armed("NPCWeapon/T4", 5, 0);
    const auto shoot = [&]
    {
        const float health = Player().GetPlayerHP();
        Shooting().NPCShoot(7, shotgun, muzzle, eye, -Vector3::Forward);
        return health - Player().GetPlayerHP();
    };
    EXPECT_TRUE(Shooting().TargetInVision(eye, player, Vector3::Up));
    EXPECT_GT(shoot(), 0.0f);

    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetPosition({0.0f, 1.0f, 2.0f});
    wall.Add<BoxCollider>().SetSize({8.0f, 4.0f, 0.5f});
    EXPECT_FALSE(Shooting().TargetInVision(eye, player, Vector3::Up));
    EXPECT_EQ(shoot(), 0.0f);
    EXPECT_EQ(shotgun.cartridgeAmmo, 3);
}

TEST(NPCShootLeadTest, MeetsMovingTargets)
{
    const auto lead = [](const Vector3& velocity) {
        return NPCShootManager::GetShootPredictedOffset({}, {0, 0, 30}, velocity, 10.0f);
    };
    EXPECT_EQ(lead({}), Vector3::Zero);
    const Vector3 aside = lead({6, 0, 0});
    EXPECT_NEAR(aside.Length() / 6.0f, (Vector3{0, 0, 30} + aside).Length() / 10.0f, 0.001f); // at the same time
    EXPECT_EQ(lead({0, 0, 20}), Vector3::Zero);                                               // too fast
    EXPECT_EQ(lead({0, 0, 10}), Vector3::Zero);
}
