#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Mission/NPC/INPCManager.h"

#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/AllocationCount.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/WeaponStuff.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/VehicleStatus.h"

namespace
{
class NPCManagerTest : public MissionTest
{
protected:
    using MissionTest::MissionTest;

    int Spawn(std::string_view kind, const Vector3& position)
    {
        const int id = People().SpawnSmartNPC(kind, position, Quaternion::Identity);
        People().SetNPCRemovableInactiveSector(id, false);
        return id;
    }

    INPCManager& People() { return Bean<INPCManager>(); }

    IBaseNPCPresenter* Body(int id)
    {
        std::map<int, IBaseNPCPresenter*> presenters;
        People().GetPresenters(presenters);
        return presenters.contains(id) ? presenters[id] : nullptr;
    }
    Vector3 Place(int id) { return People().GetTargetTransform(id)->Position(); }
    bool IsLying(int id) { return Body(id) && Body(id)->IsRagdoll(); }

    HitParams HitOf(int id, float damage, DamageType type = DamageType::Bullet)
    {
        return {.ownerId = id,
                .otherId = Player().GetPlayerID(),
                .damage = damage,
                .damageType = type,
                .hitPos = Place(id) + Vector3::Up,
                .hitDir = Vector3::Forward};
    }

    int CountActing(const std::vector<int>& ids)
    {
        return static_cast<int>(std::ranges::count_if(
            ids, [this](int id) { return Body(id)->GetTransform().Get<Rigidbody>() != nullptr; }));
    }
};

// Goes with the player's death, as a quest's enemies do.
struct Killer
{
    void Leave(const PlayerEventParametrs&) { people.ForcedRemoveObjectByID(id); }

    INPCManager& people;
    int id;
};

// Where data files name a behaviour.
struct NamedBehaviour
{
    NPCBehaviourType type = NPCBehaviourType::Running;
    void Describe(Fields& fields) { fields("type", type); }

    static NPCBehaviourType Read(const std::string& name)
    {
        ContentFiles::Define("Named", R"({"type": ")" + name + "\"}");
        return ReadRecord<NamedBehaviour>("Named").type;
    }
};

// A house, a pond, and things that came later, so that no path leads round them.
class NPCAmongThingsTest : public NPCManagerTest
{
protected:
    NPCAmongThingsTest()
        : NPCManagerTest(R"(, {"name": "Ways", "components": [{"class": "NavSurface", "size": [200, 200]}]},
            {"name": "House", "position": [60, 0, 0], "components": [{"class": "BoxCollider", "size": [9, 12, 9]}]},
            {"name": "Water", "WaterHelper": {"bounds": ["Pond", "Shore"]}},
            {"name": "Pond", "SimpleWaterBounds": {"center": [-60, 0, 0], "size": [20, 3.6, 20]}},
            {"name": "Shore", "SimpleWaterBounds": {"center": [-60, 0, 20], "size": [20, 2.4, 20]}})")
    {
    }

    SceneObject& Put(const Vector3& place, float yaw, const Vector3& size)
    {
        SceneObject& thing = SceneObject::Create("Thing");
        thing.SetPose(place + Vector3::Up * (size.y / 2.0f), Quaternion::Euler(0.0f, yaw, 0.0f));
        thing.Add<BoxCollider>().SetSize(size);
        return thing;
    }
};
}

TEST_F(NPCManagerTest, BehavesAsAnyFileSays)
{
    EXPECT_EQ(NamedBehaviour::Read("Dance"), NPCBehaviourType::Dance);
    EXPECT_THROW(NamedBehaviour::Read("/Ambsh"), DataError);
    EXPECT_THROW(NamedBehaviour::Read("/Vehicles/Drivers/PoliceCar"), DataError);

    const int bystander = Spawn("NPC/SimpleMan1", {20, 0, 20});
    People().SetNPCBehaviour(bystander, NamedBehaviour::Read("/NPC/Behaviours/StandStill"));
    const Vector3 before = Place(bystander);
    world.Run(1.0f);
    EXPECT_LT(Distance(Place(bystander), before), 0.1f);
    People().SetNPCBehaviour(bystander, NamedBehaviour::Read("/NPC/Behaviours/RunAway"));
    world.Run(3.0f);
    EXPECT_GT(Distance(Place(bystander), before), 1.0f);
}

TEST_F(NPCManagerTest, EnemiesFightUntilOneIsDeadAndGone)
{
    const int policeman = Spawn("NPC/Police1Normal", {20, 0, 20});
    const int gangster = Spawn("NPC/Boxer1", {20, 0, 32});
    People().SetNPCCurrentHP(gangster, 12.0f);
    RunUntil([&] { return !People().IsNPCAlive(gangster); });
    EXPECT_TRUE(People().IsContainsParentId(gangster)); // lies there
    world.Run(6.0f);
    EXPECT_FALSE(People().IsContainsParentId(gangster));
    EXPECT_TRUE(People().IsNPCAllRight(policeman));
}

TEST_F(NPCManagerTest, HisOwnBlowMayRemoveHim)
{
    Killer killer{People(), Spawn("NPC/Boxer1", {0, 0, 1.5f})};
    Player().AddListener<PlayerDieEvent>(&killer, &Killer::Leave);
    People().Hit(HitOf(killer.id, 1.0f));
    const auto isGone = [&]
    {
        Player().HealPlayer(std::min(0.0f, 1.0f - Player().GetPlayerHP())); // stays weak
        return !People().IsContainsParentId(killer.id);
    };
    RunUntil(isGone);
    EXPECT_FALSE(Player().IsAlive());
}

TEST_F(NPCManagerTest, CitizensWithAGunShootAtNobodyButTheirAttacker)
{
    world.Run(4.0f); // until the player can be hurt
    const int citizen = Spawn("NPC/OldWomanWithGun", {0, 0, 8});
    const float health = Player().GetPlayerHP();
    world.Run(6.0f);
    EXPECT_EQ(Player().GetPlayerHP(), health);
    People().Hit(HitOf(citizen, 5.0f));
    RunUntil([&] { return Player().GetPlayerHP() < health; });
}

TEST_F(NPCManagerTest, WhoRunsAwayFromThePlayerOrStandsThereIsNoAttacker)
{
    const int player = Player().GetPlayerID();
    const int citizen = Spawn("NPC/SimpleMan1", {0, 0, 8});
    People().Hit(HitOf(citizen, 5.0f));
    world.Run(1.0f);
    EXPECT_EQ(People().GetBestTargetForNPC(citizen).id, player);
    EXPECT_FALSE(People().IsNPCAttacking(citizen, player));
    People().SetNPCBehaviour(citizen, NPCBehaviourType::QuestActor1);
    EXPECT_FALSE(People().IsNPCAttacking(citizen, player));
    People().SetNPCBehaviour(citizen, NPCBehaviourType::ChaseAndAttackPlayer);
    EXPECT_TRUE(People().IsNPCAttacking(citizen, player));
}

TEST_F(NPCManagerTest, CitizensSentAfterThePlayerAttackHimBeforeHeStrikes)
{
    const int citizen = Spawn("NPC/SimpleMan1", {0, 0, 8});
    People().SetNPCBehaviour(citizen, NPCBehaviourType::ChaseAndAttackPlayer);
    EXPECT_TRUE(People().IsNPCAttacking(citizen, Player().GetPlayerID()));
}

TEST_F(NPCManagerTest, WhoFellThroughTheGroundIsGone)
{
    const int lost = Spawn("NPC/Boxer1", {4, -150, 20});
    const int other = Spawn("NPC/Boxer1", {8, 0, 20});
    world.Run(0.5f);
    EXPECT_FALSE(People().IsContainsParentId(lost));
    EXPECT_TRUE(People().IsNPCAllRight(other));
}

TEST_F(NPCManagerTest, NoMoreActThanMay)
{
    std::vector<int> gangsters;
    for (int i = 0; i < 12; ++i)
        gangsters.push_back(Spawn("NPC/Boxer1", {static_cast<float>(i) * 2.0f, 0, 200}));
    EXPECT_EQ(CountActing(gangsters), 12);
    world.Run(2.5f);
    EXPECT_EQ(CountActing(gangsters), 10);
    Bean<IQualityManager>().SetConfig(0); // a weaker device
    world.Run(1.5f);
    EXPECT_EQ(CountActing(gangsters), 8);
    Bean<IQualityManager>().SetConfig(1);
    world.Run(1.5f);

    const int policeman = Spawn("NPC/Police1Normal", {0, 0, -200}); // comes first
    world.Run(1.5f);
    EXPECT_EQ(CountActing(gangsters), 9);
    People().ForcedRemoveObjectByID(policeman);
    People().SetMaxActiveNpc(20);
    world.Run(1.5f);
    EXPECT_EQ(CountActing(gangsters), 12);
}

TEST_F(NPCManagerTest, WhoDancesDoesNotWaitForHisTurn)
{
    People().SetMaxActiveNpc(0);
    const int id = Spawn("NPC/Boxer1", {0, 0, 20});
    world.Run(1.5f);
    EXPECT_EQ(CountActing({id}), 0);
    Bean<IStatusEffectManager>().AddStatus("Dance", id, -1, {});
    for (int i = 0; i < 10; ++i)
    {
        world.Run(0.5f);
        EXPECT_EQ(CountActing({id}), 1) << i;
    }
    world.Run(3.0f);
    EXPECT_EQ(CountActing({id}), 0);
}

TEST_F(NPCManagerTest, WhoeverFallsStandsUpWhenBalanceIsBack)
{
    const int id = Spawn("NPC/Police1Normal", {0, 0, 20});
    HitParams hit = HitOf(id, 1.0f);
    hit.equilibriumDamage = 500.0f;
    People().Hit(hit);
    EXPECT_TRUE(IsLying(id));
    world.Run(5.0f);
    EXPECT_TRUE(IsLying(id)); // seven times a second's share of 0.15
    RunUntil([&] { return !IsLying(id); });
    EXPECT_TRUE(People().IsNPCAllRight(id));
    world.Run(1.0f);
    EXPECT_NEAR(Place(id).y, 0.0f, 0.1f);
}

TEST_F(NPCManagerTest, WhoIsRunOverOnFootTakesOneBlow)
{
    const int id = Spawn("NPC/SimpleMan1", {0, 0, 15});
    People().SetNPCBehaviour(id, NPCBehaviourType::Frozen);
    Hold(InputType::Sprint, 1.0f);
    Hold(InputType::VerticalMove, 1.0f);
    RunUntil([&] { return IsLying(id); });
    const int points = Bean<IPoliceManager>().CurrentCriminalPoints();
    EXPECT_GT(points, 0);
    world.Run(2.0f);
    EXPECT_LE(Bean<IPoliceManager>().CurrentCriminalPoints(), points);
    EXPECT_TRUE(People().IsNPCAlive(id));
}

TEST_F(NPCManagerTest, WhoeverFallsIsSoughtWhereHeLies)
{
    const int policeman = Spawn("NPC/Police1Normal", {20, 0, 20});
    const int gangster = Spawn("NPC/Boxer1", {20, 0, 24});
    ASSERT_EQ(People().GetBestTargetForNPC(gangster).id, policeman);
    People().DropNPCToRagdoll(policeman, {});
    const NPCTarget target = People().GetBestTargetForNPC(gangster);
    EXPECT_EQ(target.id, policeman);
    EXPECT_LT(Distance(target.transform->Position(), {20, 0, 20}), 2.0f);
    People().ForcedRemoveObjectByID(policeman);
    EXPECT_NE(People().GetBestTargetForNPC(gangster).id, policeman);
}

TEST_F(NPCManagerTest, TheDeadStayDead)
{
    const int shot = Spawn("NPC/SimpleMan1", {0, 0, 20});
    const int beaten = Spawn("NPC/SimpleWoman1", {4, 0, 20});
    People().Hit(HitOf(shot, 1000.0f));
    People().Hit(HitOf(shot, 1000.0f)); // dead already
    People().HitMelee(HitOf(beaten, 1000.0f, DamageType::Blunt));
    EXPECT_FALSE(People().IsNPCAlive(shot));
    EXPECT_FALSE(People().IsNPCAlive(beaten));
    EXPECT_FALSE(People().IsHitTargetLivelyAndNotDead(shot, {}, {}));
}

TEST_F(NPCManagerTest, FrozenOnesStandStillAndShatter)
{
    const int id = Spawn("NPC/Boxer1", {0, 0, 30});
    world.Run(1.0f);
    FreezeStatusEffectStuff frost;
    frost.targetID = id;
    frost.freezeAmount = 0.6f;
    People().UpdateStatusEffect(frost);
    world.Run(1.0f);
    const Vector3 place = Place(id);
    world.Run(1.0f);
    EXPECT_LT(Distance(Place(id), place), 0.1f);

    People().Kick(id, 1.0f, 100.0f, place, Vector3::Forward);
    EXPECT_FALSE(People().IsNPCAlive(id));
}

TEST_F(NPCManagerTest, GoesOnWithItsOrdersAfterAJumpAsideAndADance)
{
    Player().TeleportPlayer({10, 0, 10}, {}, true);
    const int id = Spawn("NPC/FatMan1", {10, 0, 30}); // who runs away by nature
    People().SetNPCBehaviour(id, NPCBehaviourType::ChaseAndAttackPlayer);
    world.Run(0.5f);
    People().JumpAside(id);
    RunUntil([&] { return Distance(Place(id), Player().GetPlayerPosition()) < 5.0f; });

    Player().TeleportPlayer({10, 0, -10}, {}, true);
    Bean<IStatusEffectManager>().AddStatus(StatusEffectType::Dance, id, -1, Place(id));
    world.Run(4.0f);
    People().DropNPCToRagdoll(id, {}); // the dance ends while he lies
    world.Run(1.0f);
    RunUntil([&] { return !IsLying(id); });
    RunUntil([&] { return Distance(Place(id), Player().GetPlayerPosition()) < 5.0f; });
}

TEST_F(NPCManagerTest, AKickLetsNobodysHandsFlyLikeBullets)
{
    const int id = Spawn("NPC/Boxer1", {0, 0, 30});
    world.Run(0.5f);
    People().Kick(id, 1.0f, 60.0f, Place(id) + Vector3::Up, Vector3::Forward);
    world.RunFrame(0.02f);
    for (const Rigidbody* body : Body(id)->GetTransform().GetAllInChildren<Rigidbody>())
        EXPECT_LT(body->Velocity().Length(), 30.0f) << body->Object().Name();
    world.Run(1.0f);
    EXPECT_GT(Place(id).z, 33.0f);
}

TEST_F(NPCManagerTest, HangsFromABalloonUntilItBursts)
{
    const int id = Spawn("NPC/Boxer1", {0, 0, 30});
    world.Run(0.5f);
    Bean<IStatusEffectManager>().AddStatus(StatusEffectType::Dance, id, -1, Place(id));
    People().AttachAerostat(id, Place(id) + Vector3::Up);
    RunUntil([&] { return Place(id).y > 4.0f; });
    People().BlowBallon(id);
    RunUntil([&] { return People().IsNPCAllRight(id); }); // on his feet
}

TEST_F(NPCManagerTest, ABalloonThatIsShotLiftsWhomItHits)
{
    const int id = Spawn("NPC/Boxer1", {0, 0, 8});
    world.Run(0.5f);
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0.0f, 1.2f, 5.0f});
    WeaponStuff stuff;
    stuff.FillFields(Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>("Weapon/Pistol/AerostatGun"), {&muzzle});
    Bean<IPlayerShootManager>().Shoot(stuff);
    RunUntil([&] { return Place(id).y > 4.0f; });
}

TEST_F(NPCManagerTest, BulletsCanSetOnFire)
{
    const int id = Spawn("NPC/Boxer1", {0, 0, 8});
    world.Run(0.5f);
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0.0f, 1.2f, 5.0f});
    WeaponStuff stuff;
    stuff.FillFields(Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>("Weapon/AbilityWeapon/EyeLaser"), {&muzzle});
    Bean<IPlayerShootManager>().Shoot(stuff);
    EXPECT_TRUE(Bean<IStatusEffectManager>().IsThisStatusActive(id, "Flame"));
}

TEST_F(NPCManagerTest, GoesWhereverTheCallerIs)
{
    const int first = Spawn("NPC/Boxer1", {0, 0, 30});
    Spawn("NPC/Boxer1", {3, 0, 30});
    SceneObject* model = nullptr;
    const std::shared_ptr<NPCStatus> status = People().RemoveNPCControl(first, model);
    ASSERT_TRUE(status && model);
    EXPECT_FALSE(People().IsContainsParentId(first));
    People().TakeControllAboveNPC(*model, status);
    EXPECT_TRUE(People().IsNPCAllRight(first));

    People().RemoveAllNotQuestActorNPC();
    EXPECT_EQ(People().GetNpcCount(), 0);
    world.Run(1.0f);
}

TEST_F(NPCManagerTest, WhoeverTakesACarSitsInItUnlessItIsGone)
{
    auto& traffic = Bean<ITrafficManager>();
    std::vector<int> cars;
    for (float x : {20.0f, 30.0f, 40.0f, 50.0f})
        cars.push_back(Park("Vehicle/Car/Cadilo", {}, {x, 0, 0}));
    const auto sendTo = [&](int car)
    {
        Vector3 position;
        Quaternion rotation;
        traffic.GetCarDoorOpenParameters(car, 0, position, rotation);
        const int id = Spawn("NPC/SimpleMan1", position + rotation * Vector3{0, 0, -5});
        People().PutNpcInCar(id, car);
        return id;
    };
    const int driver = sendTo(cars[0]);
    const int late = sendTo(cars[1]);
    const int hurt = sendTo(cars[2]);
    const int left = sendTo(cars[3]);
    Vector3 place = People().GetTargetTransform(driver)->Position();
    float leap = 0.0f;
    RunUntil(
        [&]
        {
            const Vector3 next = People().GetTargetTransform(driver)->Position();
            leap = std::max(leap, Distance(next, std::exchange(place, next)));
            return traffic.GetCarDoorState(cars[1], 0) && traffic.GetCarDoorState(cars[2], 0);
        });
    EXPECT_LT(leap, 0.5f);
    traffic.ForcedRemoveObjectByID(cars[1]);
    People().Hit(HitOf(hurt, 1.0f));
    SceneObject& pushed = *dynamic_cast<ITelekinesisReactable&>(traffic).GetTransformForGrab(cars[3]);
    pushed.SetPosition(pushed.Position() + Vector3::Right * 5);
    RunUntil([&] { return !People().IsContainsParentId(driver); });
    world.Run(2.0f);

    std::shared_ptr<VehicleStatus> taken; // he has driven off
    for (IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
        if (!taken)
            taken = owner->RemoveVehicleControl(cars[0]);
    ASSERT_TRUE(taken);
    ASSERT_EQ(taken->npcStatus.size(), 1u);
    EXPECT_EQ(taken->npcStatus[0]->npcID, driver);
    EXPECT_TRUE(People().IsNPCAllRight(late));
    EXPECT_TRUE(People().IsNPCAllRight(hurt));
    EXPECT_TRUE(People().IsNPCAllRight(left));
    EXPECT_EQ(traffic.GetParkedCarsForBoarding(), (std::vector{cars[2], cars[3]})); // free for others
    EXPECT_FALSE(Body(late)->GetTransform().Get<Rigidbody>()->IsKinematic());       // walks again
}

TEST_F(NPCManagerTest, FightingTakesNoMemory)
{
    for (int i = 0; i < 8; ++i)
    {
        const int id = Spawn(i % 2 == 0 ? "NPC/Police1Normal" : "NPC/Boxer1", {static_cast<float>(i), 0, 100});
        People().SetNPCCurrentHP(id, 1e9f);
    }
    world.Run(10.0f);
    // Saving what was counted takes some now and then, as do feelers that come out when somebody sets off.
    int frames = 0;
    for (int i = 0; i < 60; ++i)
    {
        const AllocationCount allocations;
        world.RunFrame(0.02f);
        frames += allocations.Get() > 0;
    }
    EXPECT_LT(frames, 12);
}

TEST_F(NPCManagerTest, TheGluttonRunsToThePlayerAndBursts)
{
    Player().TeleportPlayer({0, 0, -5}, {}, true); // the very middle of the world stands for no target
    world.Run(4.0f);                               // before that nothing hurts
    const int id = Spawn("Zombie/Fat", {0, 0, 3});
    People().SetNPCBehaviour(id, NPCBehaviourType::ZombieChaseAndExplode);
    RunUntil([this] { return Player().GetPlayerHP() < Player().GetPlayerMaxHP(); });
    const float health = Player().GetPlayerHP();
    world.Run(2.0f);
    EXPECT_FALSE(People().IsNPCAllRight(id));
    EXPECT_GE(Player().GetPlayerHP(), health) << "only once";
    EXPECT_TRUE(Player().IsAlive());
}

TEST_F(NPCAmongThingsTest, DrownsWhereThePlayerSwims)
{
    const int inPond = Spawn("NPC/Boxer1", {-60, 0, 0});
    const int atShore = Spawn("NPC/Boxer1", {-60, 0, 20});
    world.Run(0.5f);
    EXPECT_FALSE(People().IsNPCAlive(inPond));
    EXPECT_TRUE(People().IsNPCAlive(atShore));
}

TEST_F(NPCAmongThingsTest, GoesRoundATankOnTheCornerOfHisWay)
{
    Put({66.5f, 0, 6.5f}, 61.0f, {3.3f, 2.4f, 5.6f});
    Player().TeleportPlayer({60.6f, 0, 6.8f}, {}, true);
    const int id = Spawn("NPC/Boxer1", {65.4f, 0, -4.0f});
    People().SetNPCBehaviour(id, NPCBehaviourType::ChaseAndAttackPlayer);
    world.Run(5.0f);
    RunUntil([&] { return Distance(Place(id), Player().GetPlayerPosition()) < 2.5f; });
}

TEST_F(NPCAmongThingsTest, SeesOverSandbagsWithHisGunDown)
{
    Player().TeleportPlayer({0, 0, 2}, {}, true);
    // Stands there until he sees somebody.
    ContentFiles::Define("Guard", R"({"class": "NPCBehaviourGraph", "states": [
        {"class": "NPCBehaviourState", "name": "Wait", "actions": [{"class": "SetShootTargetAction"}, {"class": "StopMoveAction"}],
         "transitions": [{"decisions": [{"class": "TargetInVisionDecision", "targetType": "BestTarget"}], "trueState": "Chase"}]},
        {"class": "NPCBehaviourState", "name": "Chase", "actions": [{"class": "ChaseAction"}]}]})");
    const auto isSeenOver = [this](float height)
    {
        SceneObject& wall = Put({0, 0, 9}, 0.0f, {40.0f, height, 0.6f});
        const int id = Spawn("NPC/UrbanMan3", {0, 0, 10});
        People().SetNPCBehaviour(id, NamedBehaviour::Read("/Guard"));
        world.Run(4.0f);
        const bool isSeen = Distance(Place(id), {0, 0, 10}) > 1.0f;
        People().ForcedRemoveObjectByID(id);
        wall.Destroy();
        return isSeen;
    };
    EXPECT_TRUE(isSeenOver(1.05f));
    EXPECT_FALSE(isSeenOver(1.5f));
}
