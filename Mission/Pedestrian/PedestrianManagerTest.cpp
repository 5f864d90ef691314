#include "Mission/Pedestrian/PedestrianManager.h"

#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/NPC/IMeleeTargetManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class PedestrianManagerTest : public MissionTest
{
protected:
    using MissionTest::MissionTest;

    static constexpr Vector3 Start{-51.8f, 0.0f, -29.5f};

    PedestrianManager& Crowd() { return static_cast<PedestrianManager&>(Bean<IPedestrianManager>()); }
    INPCManager& People() { return Bean<INPCManager>(); }

    const RoadPoint& PointNear(const Vector3& place)
    {
        const auto& roads = Bean<IRoadManager>();
        const RoadPoint* nearest = &roads.GetRoadPoint(0, RoadMapType::Pedestrian);
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::Pedestrian); ++i)
            if (const RoadPoint& point = roads.GetRoadPoint(i, RoadMapType::Pedestrian);
                Distance(point.point, place) < Distance(nearest->point, place))
                nearest = &point;
        return *nearest;
    }

    // On the pavement west of the park, from where one walks north.
    int Spawn()
    {
        Crowd().SpawnWalker(Bean<IDatabaseManager>().GetInfo<NPCInfo>("NPC/SimpleMan1"), PointNear(Start));
        int last = 0;
        for (const PedestrianContainer& pedestrian : Crowd().All())
            last = pedestrian.ID();
        return last;
    }

    ModelHelper& Model(int id)
    {
        std::map<int, IBaseNPCPresenter*> presenters;
        Crowd().GetPresenters(presenters);
        if (!presenters.contains(id))
            People().GetPresenters(presenters);
        return *presenters.at(id)->GetModelHelper();
    }
    Vector3 Place(int id) { return Model(id).Object().Position(); }
};
}

TEST_F(PedestrianManagerTest, BecomesAnotherWithoutAChangeAndComesBack)
{
    const int id = Spawn();
    const Vector3 start = Place(id);
    RunUntil([&] { return Distance(Place(id), start) > 3.0f; });

    const ModelHelper* model = &Model(id);
    const SceneObject& thigh = *Model(id).GetBoneTransform(HumanBone::LeftUpperLeg);
    const Vector3 place = Place(id);
    Quaternion pose = thigh.LocalRotation();
    Crowd().HandOver(id);
    EXPECT_FALSE(Crowd().IsContainsParentId(id));
    EXPECT_TRUE(People().IsNPCAllRight(id));
    EXPECT_EQ(&Model(id), model);
    for (int i = 0; i < 30; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        EXPECT_LT(Angle(thigh.LocalRotation(), pose), 15.0f);
        pose = thigh.LocalRotation();
    }
    EXPECT_LT(Distance(Place(id), place), 3.0f);

    RunUntil([&] { return Crowd().IsContainsParentId(id); }); // has run for a while
    EXPECT_EQ(&Model(id), model);
    EXPECT_FALSE(People().IsContainsParentId(id));
}

TEST_F(PedestrianManagerTest, LandsBeforeHeComesBack)
{
    const int id = Spawn();
    Crowd().HandOver(id);
    world.Run(4.5f); // he is about to calm down
    Bean<IUniversalDialer>().Dial<IJumperReactableManager>(id).ApplyJumperForce(id, Vector3::Up * 12.0f);
    RunUntil([&] { return Crowd().IsContainsParentId(id); });
    EXPECT_LT(Place(id).y, 0.2f);
}

TEST_F(PedestrianManagerTest, WhatHappensToThemHappensToTheSamePerson)
{
    const int id = Spawn();
    world.Run(1.5f);
    Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
        {.ownerId = id, .otherId = Player().GetPlayerID(), .damage = 1000.0f, .hitPos = Place(id)});
    EXPECT_FALSE(Crowd().IsContainsParentId(id));
    EXPECT_TRUE(People().IsContainsParentId(id));
    EXPECT_FALSE(People().IsNPCAlive(id));
}

TEST_F(PedestrianManagerTest, IsFelledByTheBlowAndNotByItsSwing)
{
    const int id = Spawn();
    const auto strike = [&](float damage)
    {
        Bean<IUniversalDialer>().Dial<IMeleeHitReceiverManager>(id).HitMelee(
            {.ownerId = id, .otherId = Player().GetPlayerID(), .damage = damage, .equilibriumDamage = 100.0f});
    };
    strike(0.0f);
    EXPECT_TRUE(Crowd().IsContainsParentId(id));
    strike(1.0f);
    EXPECT_TRUE(People().GetTargetTransform(id) == Model(id).GetBoneTransform(HumanBone::Spine)); // lies
}

TEST_F(PedestrianManagerTest, MindsShotsButNotWhereThePlayerWalks)
{
    const int id = Spawn();
    auto& battlefields = Bean<IBattlefieldManager>();
    const auto makeNoise = [&](BfSourceType type)
    {
        for (int i = 0; i < 60; ++i)
        {
            if (Crowd().IsContainsParentId(id))
                battlefields.RegisterSource(Player().GetPlayerID(), type, Place(id), 10.0f);
            world.RunFrame(1.0f / 60.0f);
        }
    };
    makeNoise(BfSourceType::PlayerInDangerArea);
    EXPECT_TRUE(Crowd().IsContainsParentId(id));
    battlefields.ResetAllBattlefields();
    makeNoise(BfSourceType::PlayerShoot);
    EXPECT_TRUE(People().IsContainsParentId(id));
}

TEST_F(PedestrianManagerTest, RunsWithTheCrowdWhenTheFightHasNoRoomForHim)
{
    const int id = Spawn();
    RunUntil([&] { return Place(id).z > Start.z + 3.0f; });
    People().SetMaxActiveNpc(0);
    const Vector3 danger = Place(id) + Vector3::Forward * 3.0f; // he was about to go there
    for (int i = 0; i < 4 * 60; ++i)
    {
        Bean<IBattlefieldManager>().RegisterSource(Player().GetPlayerID(), BfSourceType::PlayerShoot, danger, 10.0f);
        world.RunFrame(1.0f / 60.0f);
    }
    EXPECT_TRUE(Crowd().IsContainsParentId(id));
    EXPECT_GT(Distance(Place(id), danger), 9.0f);
}

TEST_F(PedestrianManagerTest, GuardsStayWhereOthersMakeRoom)
{
    const int walker = Spawn();
    const int guard = Crowd().SpawnGuardNPCOnPoint("NPC/Police1Weak", {20, 0, 20}, Quaternion::Identity);
    world.Run(2.0f);
    EXPECT_EQ(Place(guard), Vector3(20, 0, 20));
    EXPECT_TRUE(Crowd().IsIDPoliceman(guard));
    int walkers = 0, guards = 0;
    EXPECT_EQ(Crowd().GetNpcCount(walkers, guards), 2);
    EXPECT_EQ(std::pair(walkers, guards), std::pair(1, 1));
    for (const int id : {walker, guard})
        Crowd().ClearAreaFromObject(id, {}, 5.0f);
    EXPECT_FALSE(Crowd().IsContainsParentId(walker));
    EXPECT_TRUE(Crowd().IsContainsParentId(guard));
    EXPECT_TRUE(Crowd().MakePolicemanActive(guard));
    EXPECT_TRUE(People().IsIDPoliceman(guard));
}

TEST_F(PedestrianManagerTest, QuestActorsStandWhateverHappensToThem)
{
    const int rosa = Crowd().SpawnGuardNPCOnPoint("NPC/QuestActors/Rosa", {20, 0, 20}, Quaternion::Identity);
    Crowd().Hit({.ownerId = rosa, .damage = 1000.0f});
    Crowd().Kick(rosa, 50.0f, 500.0f, {20, 1, 20}, Vector3::Forward);
    Crowd().Explode(rosa, -1, {20, 0, 20}, Vector3::Up, 1000.0f, {}, 1000.0f, ForceMode::Impulse);
    Crowd().JumpAside(rosa);
    Crowd().IDInBattlefield(rosa, 0, true, {20, 0, 20}, 10.0f);
    world.Run(2.0f);
    EXPECT_TRUE(Crowd().IsContainsParentId(rosa));
    EXPECT_EQ(Place(rosa), Vector3(20, 0, 20));
    std::vector<int> targets;
    Bean<IMeleeTargetManager>().GetTargetsInRange({20, 0, 20}, 5.0f, targets);
    EXPECT_TRUE(targets.empty());
}

TEST_F(PedestrianManagerTest, DrivesOffACarThatWasLeftInTheStreet)
{
    const int id = Spawn();
    const int car = Park("Vehicle/Car/Cadilo", {}, {-58.15f, 0.0f, -25.0f});
    std::vector<int> crew;
    for (int i = 0; i < 30 * 60 && crew.empty(); ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        Bean<ITrafficManager>().GetChildrensIds(car, crew);
    }
    EXPECT_EQ(crew, std::vector{id});
    Vector3 position;
    Quaternion rotation;
    world.Run(4.0f);
    Bean<ITrafficManager>().GetVehiclePositionAndRotation(car, position, rotation);
    EXPECT_GT(position.z, -15.0f);
}

TEST_F(PedestrianManagerTest, GuardsStayFartherAwayThanWalkersDo)
{
    const int guard = Crowd().SpawnGuardNPCOnPoint("NPC/Police1Weak", {140, 0, 0}, Quaternion::Identity);
    world.Run(8.0f);
    EXPECT_TRUE(Crowd().IsContainsParentId(guard));
}

TEST_F(PedestrianManagerTest, WhoHasNowhereToGoLeavesWhenNobodyLooks)
{
    const int id = Spawn();
    (*Crowd().All().begin()).controller.SetNextRoadPoint(nullptr);
    RunUntil([&] { return !Crowd().IsContainsParentId(id); });
}

namespace
{
// People come by themselves.
class LivelyStreetTest : public PedestrianManagerTest
{
protected:
    LivelyStreetTest() : PedestrianManagerTest("", true) {}
};
}

TEST_F(LivelyStreetTest, GuardsHaveTheirFullBalance)
{
    const auto& roads = Bean<IRoadManager>();
    int post = 0;
    while (!roads.GetRoadPoint(post, RoadMapType::Pedestrian).isGuard)
        ++post;
    Player().TeleportPlayer(roads.GetRoadPoint(post, RoadMapType::Pedestrian).point + Vector3{0, 0.2f, 45}, {}, true);
    world.Run(8.0f);
    int guards = 0;
    for (const PedestrianContainer& pedestrian : Crowd().All())
        if (const NPCStatus& status = *pedestrian.status;
            pedestrian.isGuard && !status.npcInfo->GetName().starts_with("NPC/QuestActors/"))
        {
            ++guards;
            EXPECT_EQ(status.currentEqulibriumPoints, status.npcInfo->maxEquilibrium);
        }
    EXPECT_GT(guards, 0);
}

namespace
{
// Something large stands on the pavement before him.
class ObstacleTest : public PedestrianManagerTest
{
protected:
    ObstacleTest()
        : PedestrianManagerTest(R"(, {"name": "Crate", "position": [-51.8, 0.5, -22],
                                      "components": [{"class": "BoxCollider", "size": [1, 2, 1]}]})")
    {
    }
};
}

TEST_F(ObstacleTest, GoesRoundWhatStandsInTheWay)
{
    for (const float z : {-22.0f, -17.3f}) // on the way, and on a point that he walks to
    {
        Scenes::FindObject("Crate")->SetPosition({-51.8f, 0.5f, z});
        const int id = Spawn();
        for (int i = 0; i < 30 * 60 && Place(id).z < -13.0f; ++i)
            world.RunFrame(1.0f / 60.0f);
        EXPECT_GT(Place(id).z, -13.5f) << z;
        Crowd().Remove(id);
    }
}

// Houses, lamps and other people leave no more room than this.
TEST_F(ObstacleTest, TurnsBackWhereNobodyGetsThrough)
{
    Scenes::FindObject("Crate")->SetLocalScale({30.0f, 1.0f, 1.0f});
    const int id = Spawn();
    RunUntil([&] { return Place(id).z > -24.0f; });
    for (int i = 0; i < 40 * 60 && Place(id).z > Start.z - 10.0f; ++i)
        world.RunFrame(1.0f / 60.0f);
    EXPECT_LT(Place(id).z, Start.z - 9.0f);
}

// It may have been minutes ago that something stood before the same point.
TEST_F(ObstacleTest, IsPatientAnewWhenHeComesBackToAPoint)
{
    SceneObject& wall = *Scenes::FindObject("Crate");
    wall.SetLocalScale({30.0f, 1.0f, 1.0f});
    const int id = Spawn();
    RunUntil([&] { return Place(id).z > -24.0f; });
    world.Run(1.0f);
    wall.SetPosition({0, 50, 0});
    RunUntil([&] { return Place(id).z > -16.0f; });
    RunUntil([&] { return Place(id).z > -8.0f; });
    (*Crowd().All().begin()).controller.SetNextRoadPoint(&PointNear({-51.8f, 0.0f, -17.3f}));
    wall.SetPosition({-51.8f, 0.5f, -13.0f});
    world.Run(6.0f);
    EXPECT_LT(Place(id).z, -10.0f);
    world.Run(15.0f);
    EXPECT_GT(Place(id).z, -5.0f);
}

namespace
{
// A yard beside the pavement whose only way out is on the far side.
class YardTest : public PedestrianManagerTest
{
protected:
    YardTest()
        : PedestrianManagerTest(R"(, {"name": "Ways", "components": [{"class": "NavSurface", "size": [300, 300]}]},
                                     {"name": "Yard", "position": [-43, 1, -20], "components": [
                                         {"class": "BoxCollider", "centre": [-4, 0, 0], "size": [0.5, 2, 12]},
                                         {"class": "BoxCollider", "centre": [0, 0, -6], "size": [8, 2, 0.5]},
                                         {"class": "BoxCollider", "centre": [0, 0, 6], "size": [8, 2, 0.5]}]})")
    {
    }
};
}

TEST_F(YardTest, ComesBackToThePavementRoundTheWalls)
{
    People().SetMaxActiveNpc(0);
    const int id = Crowd().SpawnGuardNPCOnPoint("NPC/SimpleMan1", {-45, 0, -20}, Quaternion::Identity);
    Bean<IBattlefieldManager>().RegisterSource(Player().GetPlayerID(), BfSourceType::PlayerShoot, Place(id), 10.0f);
    RunUntil([&] { return Place(id).x > -39.0f; });
    RunUntil([&] { return Place(id).z < -39.0f; }); // where the park's southern pavement is
}

TEST_F(PedestrianManagerTest, GoesPastPeopleWithoutAStop)
{
    for (const Vector3& place : {Vector3{-51.8f, 0, -22}, {-51.2f, 0, -18}, {-52.2f, 0, -17.5f}})
        Crowd().SpawnGuardNPCOnPoint("NPC/Police1Weak", place, Quaternion::Identity);
    const int id = Spawn();
    world.Run(2.0f);
    Vector3 last = Place(id);
    while (last.z < -14.0f)
    {
        world.Run(0.5f);
        ASSERT_GT(Distance(Place(id), last), 0.4f) << last.x << ' ' << last.z;
        last = Place(id);
    }
}
