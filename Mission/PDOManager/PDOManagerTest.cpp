#include "Mission/PDOManager/PDOManager.h"
#include "Engine/Physics/Collider.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

namespace
{
class PDOManagerTest : public MissionTest
{
protected:
    PDOManagerTest()
        : MissionTest(
              R"(, {"name": "Props", "PDOHelper": {"PseudoDynObjects": ["Bin", "FirstBarrel", "NextBarrel", "LastBarrel", "Chest"]}},
            {"name": "Bin", "template": "/City/Bin", "position": [0, 0, 30]},
            {"name": "FirstBarrel", "template": "/City/RedBarrel", "position": [20, 0, 30]},
            {"name": "NextBarrel", "template": "/City/RedBarrel", "position": [24, 0, 30]},
            {"name": "LastBarrel", "template": "/City/RedBarrel", "position": [28, 0, 30]},
            {"name": "Chest", "template": "/City/Chest", "position": [-20, 0, 30]})")
    {
    }

    PseudoDynamicObject& Prop(const char* name)
    {
        for (PseudoDynamicObject* prop : Scenes::FindComponents<PseudoDynamicObject>(true))
            if (prop->Object().Name() == name)
                return *prop;
        throw std::invalid_argument(name);
    }
    bool IsThere(const char* name) { return Prop(name).Object().IsActive(); }

    template <class T>
    T& Receiver(const char* name)
    {
        return Bean<IUniversalDialer>().Dial<T>(Prop(name).ID());
    }
    void Hit(const char* name, float damage)
    {
        Receiver<IHitReceiverManager>(name).Hit(
            {.ownerId = Prop(name).ID(), .otherId = -1, .damage = damage, .damageType = DamageType::Bullet});
    }
    void Kick(const char* name)
    {
        const Vector3 place = Prop(name).Object().Position();
        Receiver<IKickableManager>(name).Kick(Prop(name).ID(), 1.0f, 60.0f, place, Vector3::Forward);
    }
    void GoTo(const Vector3& place)
    {
        Player().TeleportPlayer(place, {}, true);
        world.Run(0.5f);
    }
    float Count(GameStatisticsType type) { return Bean<IGameStatisticsManager>().GetRate(type); }
};
}

TEST_F(PDOManagerTest, WhatWasKnockedOverStandsAgainOnceThePlayerWasAway)
{
    EXPECT_FALSE(Prop("Bin").Object().Get<Rigidbody>()); // costs nothing
    Kick("Bin");
    world.Run(1.0f);
    EXPECT_GT(Prop("Bin").Object().Position().z, 30.5f);
    EXPECT_EQ(Count(GameStatisticsType::KickTrashCans), 1.0f);
    EXPECT_EQ(Count(GameStatisticsType::KnockDownTrashCans), 1.0f);

    GoTo({-400, 0, 0});
    EXPECT_FALSE(IsThere("Bin"));
    GoTo({});
    EXPECT_TRUE(IsThere("Bin"));
    EXPECT_EQ(Prop("Bin").Object().Position(), Vector3(0, 0, 30));
    EXPECT_FALSE(Prop("Bin").Object().Get<Rigidbody>());
}

TEST_F(PDOManagerTest, AShotOfManyGrainsThrowsABinNoFartherThanABullet)
{
    Kick("Bin");
    world.Run(1.0f);
    const float before = Prop("Bin").Object().Position().z;
    for (int grain = 0; grain < 8; ++grain)
        Receiver<IHitReceiverManager>("Bin").Hit({.ownerId = Prop("Bin").ID(),
                                                  .otherId = -1,
                                                  .damage = 5.0f,
                                                  .damageType = DamageType::Bullet,
                                                  .hitPos = Prop("Bin").Object().Position(),
                                                  .hitDir = Vector3::Forward});
    world.Run(1.0f);
    EXPECT_GT(Prop("Bin").Object().Position().z, before + 2.0f);
    EXPECT_LT(Prop("Bin").Object().Position().z, before + 15.0f);
}

TEST_F(PDOManagerTest, WhatFellThroughTheGroundStandsAgainToo)
{
    Kick("Bin");
    Prop("Bin").Object().SetPosition({0, -150, 30});
    world.Run(1.0f);
    EXPECT_FALSE(IsThere("Bin"));
    GoTo({-400, 0, 0});
    GoTo({});
    EXPECT_TRUE(IsThere("Bin"));
    EXPECT_EQ(Prop("Bin").Object().Position(), Vector3(0, 0, 30));
}

TEST_F(PDOManagerTest, HeavyThingsRunThroughOthers)
{
    SceneObject& rock = SceneObject::Create("Rock");
    rock.SetPosition({0, 0.6f, 26});
    rock.Add<SphereCollider>().SetRadius(0.5f);
    auto& body = rock.Add<Rigidbody>();
    body.SetMass(1000.0f);
    body.SetVelocity({0, 0, 15});
    world.Run(0.4f);
    EXPECT_GT(body.Velocity().z, 10.0f);
    EXPECT_TRUE(Prop("Bin").IsAlreadyDynamic());
    EXPECT_GT(Prop("Bin").Object().Position().z, 31.0f);
}

TEST_F(PDOManagerTest, OneBarrelLightsTheNext)
{
    Hit("FirstBarrel", 30.0f);
    Hit("FirstBarrel", 30.0f); // burns already
    EXPECT_TRUE(IsThere("FirstBarrel"));
    world.Run(1.3f);
    EXPECT_FALSE(IsThere("FirstBarrel"));
    EXPECT_TRUE(IsThere("NextBarrel"));
    world.Run(3.0f);
    EXPECT_FALSE(IsThere("NextBarrel"));
    EXPECT_FALSE(IsThere("LastBarrel"));
    EXPECT_TRUE(IsThere("Bin"));
    world.Run(1.0f);
    EXPECT_FALSE(IsThere("FirstBarrel"));
}

TEST_F(PDOManagerTest, NothingGoesOnWithoutTheMission)
{
    Kick("Bin");
    Hit("FirstBarrel", 30.0f);
    Scenes::FindComponent<PDOManager>()->Object().Destroy();
    world.Run(3.0f);
    for (const char* name : {"Bin", "FirstBarrel", "NextBarrel"})
        EXPECT_FALSE(IsThere(name)) << name;
}

TEST_F(PDOManagerTest, AChestIsEmptyForAWhile)
{
    Hit("Chest", 100.0f);
    Hit("Chest", 100.0f);
    world.Run(1.0f);
    EXPECT_EQ(Count(GameStatisticsType::LootChest), 1.0f);
    GoTo({-400, 0, 0});
    GoTo({});
    Hit("Chest", 100.0f);
    world.Run(1.0f);
    EXPECT_EQ(Count(GameStatisticsType::LootChest), 1.0f);

    // Nor does a trip to elsewhere and back fill it.
    Bean<IGameModeManager>().RunGameMode(GameModeType::Tutorial);
    world.Run(3.0f);
    Hit("Chest", 100.0f);
    world.Run(1.0f);
    EXPECT_EQ(Count(GameStatisticsType::LootChest), 1.0f);
}

TEST_F(PDOManagerTest, ABalloonLiftsAPropUntilItIsReset)
{
    Receiver<IAerostatAttacherManager>("Bin").AttachAerostat(Prop("Bin").ID(), {0, 1, 30});
    RunUntil([this] { return Prop("Bin").Object().Position().y > 3.0f; });
    GoTo({-400, 0, 0});
    GoTo({});
    world.Run(1.0f);
    EXPECT_EQ(Prop("Bin").Object().Position(), Vector3(0, 0, 30));
}
