/*
 * Plays short scenes with smart cars in a running mission and checks what is left afterwards. The
 * fixture spawns cars that stay put and reaches them by id through the dialer, as abilities and
 * weapons would. Many checks rest on counting owners: a living car has exactly one, a wreck has
 * none but can still be dragged. To read health or crew, tests take the status out of the manager,
 * which ends the car's stay there. The last two tests look at the whole: random events must lose
 * nobody, and driving must not allocate.
 */
#include "Mission/SmartCars/SmartCarManager.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Common/Weapon/IProjectileCollisionReceiver.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Data/Templates.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Testing/AllocationCount.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"

namespace
{
constexpr const char* SmartCarSedan = "Vehicle/Car/Cadilo";
constexpr const char* SmartCarPoliceCar = "Vehicle/Car/Police/Police";
constexpr const char* Motorbike = "Vehicle/Moto/Sport";
const std::vector<std::string> Couple{"NPC/SimpleMan1", "NPC/SimpleWoman1"};
const std::vector<std::string> SmartCarPatrol{"NPC/Police1Normal"};

class SmartCarManagerTest : public MissionTest
{
protected:
    ISmartCarManager& Cars() { return Bean<ISmartCarManager>(); }

    template <class T>
    T& Dial(int id)
    {
        // Finds whoever answers for the id at that moment, so the same call reaches a smart car, a
        // parked car or a wreck.
        return Bean<IUniversalDialer>().Dial<T>(id);
    }

    // One that stays where it is put.
    int Spawn(const char* name, const std::vector<std::string>& crew, const Vector3& position = {0, 0.1f, 20})
    {
        // A limit of -1 leaves the speed to the behaviour.
        const int id = Cars().SpawnSmartCar(name, crew, position, Quaternion::Identity, -1.0f);
        // Without this an empty car would go to the traffic within a few frames.
        Cars().SetCarRemovableInactiveSector(id, false);
        // Stops the preferred behaviour that a crewed car gets on arrival, so that it does not
        // drive away from the test.
        Cars().SetCarBehaviour(id, CarBehaviourType::None);
        return id;
    }

    // The attacker -1 is nobody, so such a shot earns the player nothing.
    void Shoot(int id, float damage, int attacker = -1)
    {
        // Into the boot, where nobody sits.
        Dial<IHitReceiverManager>(id).Hit({.ownerId = id,
                                           .otherId = attacker,
                                           .damage = damage,
                                           .damageType = DamageType::Bullet,
                                           .hitPos = Place(id) - Vector3::Forward * 2.2f + Vector3::Up * 0.3f,
                                           .hitDir = Vector3::Right});
    }

    // From the left, through the driver's window.
    void ShootDriver(int id, float damage)
    {
        // Relative to a car that faces forward, as Spawn leaves it: 0.9 to the left and 0.9 up.
        // The bullet then flies right, into seat 0.
        const Vector3 head = Place(id) + Vector3{-0.9f, 0.9f, -0.12f};
        Dial<IHitReceiverManager>(id).Hit({.ownerId = id,
                                           .otherId = Player().GetPlayerID(),
                                           .damage = damage,
                                           .damageType = DamageType::Bullet,
                                           .hitPos = head,
                                           .hitDir = Vector3::Right});
    }

    Vector3 Place(int id)
    {
        Vector3 position;
        Quaternion rotation;
        Cars().GetVehiclePositionAndRotation(id, position, rotation);
        return position;
    }

    // The player is asked apart from the vehicle managers, since a car being driven by the player
    // counts as owned too.
    int CountOwners(int id)
    {
        int count = Player().IsCarIDPlayer(id) ? 1 : 0;
        // Goes through all vehicle managers in the scene, so a car held by two of them at once
        // shows up as 2.
        for (IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
            count += owner->IsContainsParentId(id);
        return count;
    }
    // A pull without force moves nothing; it just shows that some object still answers for the id.
    bool IsWreck(int id) { return CountOwners(id) == 0 && Dial<IRopeDraggableManager>(id).Drag(id, {}, 0.0f); }
    float Experience() { return Bean<IExpManager>().GetLevelProgress(); }
};
}

TEST_F(SmartCarManagerTest, EveryCarHasOneOwnerWhereverItGoes)
{
    // Two people, so that the crew has to survive the moves along with the car.
    const int id = Spawn(SmartCarSedan, Couple);
    std::vector<int> people;
    ASSERT_TRUE(Cars().GetChildrensIds(id, people));
    EXPECT_EQ(people.size(), 2u);
    EXPECT_EQ(CountOwners(id), 1);

    auto& traffic = Bean<ITrafficManager>();
    for (int i = 0; i < 3; ++i)
    {
        // The removal gives the status, and the traffic takes it in the same statement, so no
        // frame passes without an owner.
        traffic.AddVehicleControl(Cars().RemoveVehicleControl(id));
        EXPECT_TRUE(traffic.IsContainsParentId(id));
        EXPECT_EQ(CountOwners(id), 1);
        // Lets both managers run some frames with the car in its new place, where a leftover would
        // show.
        world.Run(0.1f);
        Cars().AddVehicleControl(traffic.RemoveVehicleControl(id));
        EXPECT_TRUE(Cars().IsContainsParentId(id));
        EXPECT_EQ(CountOwners(id), 1);
        world.Run(0.1f);
    }
    std::vector<int> samePeople;
    Cars().GetChildrensIds(id, samePeople);
    // The ids are those from before the moves, because the records of the crew travel in the
    // status.
    EXPECT_EQ(samePeople, people);
    EXPECT_EQ(Cars().GetNpcCount(), 2);
    // An id that no car here has gives null and does not throw.
    EXPECT_EQ(Cars().RemoveVehicleControl(id + 1000), nullptr);

    EXPECT_TRUE(Cars().ForcedRemoveObjectByID(id));
    EXPECT_EQ(CountOwners(id), 0);
    EXPECT_EQ(Cars().GetNpcCount(), 0);
}

TEST_F(SmartCarManagerTest, GivesBackWhoIsNotNeededOneByOne)
{
    // Without a name there is no car, and -1 says so.
    EXPECT_EQ(Cars().SpawnSmartCar("", {}, {}, {}, -1.0f), -1);
    std::vector<int> empty;
    // Spawned directly, not through Spawn, so these stay removable. With nobody inside, they are
    // unneeded at once, though near.
    for (int i = 0; i < 3; ++i)
        empty.push_back(Cars().SpawnSmartCar(SmartCarSedan, {}, {6.0f * static_cast<float>(i), 0.1f, 20}, {}, -1.0f));
    // Just as empty as the others, but Spawn has made it not removable.
    const int kept = Spawn(SmartCarSedan, {}, {-6, 0.1f, 20});
    // Has a crew, but is outside the active sector and out of sight, where the crew does not save
    // it.
    const int farAway = Cars().SpawnSmartCar(SmartCarSedan, Couple, {9000, 0.1f, 0}, {}, -1.0f); // off the map
    const auto countHere = [&]
    {
        return std::ranges::count_if(empty, [&](int id) { return Cars().IsContainsParentId(id); }) +
               Cars().IsContainsParentId(farAway);
    };
    // Four cars can go and the manager looks in every second frame, so eight frames are just
    // enough.
    for (int frame = 0, last = 4; frame < 8; ++frame)
    {
        world.RunFrame(1.0f / 60.0f);
        const auto now = static_cast<int>(countHere());
        // At most one car may leave in a frame; two at once would make the difference 2.
        EXPECT_LE(last - now, 1);
        last = now;
    }
    EXPECT_EQ(countHere(), 0);
    for (int id : empty)
        EXPECT_EQ(CountOwners(id), 1);
    EXPECT_TRUE(Cars().IsContainsParentId(kept));
}

TEST_F(SmartCarManagerTest, BulletsHitWhoeverSitsInTheirWay)
{
    const int id = Spawn(SmartCarSedan, Couple);
    world.Run(0.3f);
    // Into the boot, so the car itself pays the 100.
    Shoot(id, 100.0f);
    ShootDriver(id, 50.0f);
    // Together with the shot before, the driver has taken 110, which kills him.
    ShootDriver(id, 60.0f);
    world.Run(0.1f);
    ASSERT_TRUE(Cars().IsContainsParentId(id));
    // Taking the car out is how the test gets to read its status.
    const std::shared_ptr<VehicleStatus> status = Cars().RemoveVehicleControl(id);
    // Just the 100 from the boot is missing; the 110 for the driver did not touch the car.
    EXPECT_EQ(status->currentHealth, status->info->defaultHealth - 100.0f);
    EXPECT_TRUE(status->npcStatus[0]->isDead);
    EXPECT_FALSE(status->npcStatus[1]->isDead);
}

TEST_F(SmartCarManagerTest, BulletsAndRocketsMeetWhoeverSitsInTheOpen)
{
    struct : IProjectileCollisionReceiver
    {
        void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) override
        {
            hitId = result.shootedHittableID;
            // Puts the rocket out of action after its first hit, so that it cannot strike again.
            result.projectile->Object().SetActive(false);
        }
        int hitId = -1;
    } shooter;
    for (const char* name : {Motorbike, "Vehicle/Moto/Bicycle", "Vehicle/Car/BMW2"})
    {
        SCOPED_TRACE(name);
        const int id = Spawn(name, {"NPC/SimpleMan1"});
        world.Run(0.5f);
        // Finds the rider by type, which works because just one person sits in a vehicle at this
        // time. The point is 0.7 above, at the head.
        const Vector3 head = Scenes::FindComponent<TransportNPCPresenter>()->GetSourcePosition() + Vector3::Up * 0.7f;
        // Starts 5 to the left of the head and reaches 10 to the right, so the head lies in the
        // middle of the path.
        const ShotResult shot =
            Bean<IPlayerShootManager>().MakePreshot(head - Vector3::Right * 5.0f, Vector3::Right * 10.0f, false);
        // The shot meets a person, yet the id that comes back is that of the vehicle.
        EXPECT_EQ(shot.shootedHittableID, id);
        EXPECT_TRUE(Cars().IsHitTargetLivelyAndNotDead(id, shot.hitPosition, shot.shootDirection));

        // The rocket takes the same path as the shot, this time as a body that flies and collides.
        auto& rocket = Bean<IPoolManager>().GetFromPool<Projectile>(Templates::Get("Weapons/FlyingRocket"),
                                                                    head - Vector3::Right * 5.0f,
                                                                    Quaternion::LookRotation(Vector3::Right));
        rocket.Launch(shooter, -1, 0.0f, DamageType::Bullet, {}, -1.0f);
        world.Run(0.3f);
        EXPECT_EQ(shooter.hitId, id);
        // Clears the place for the next vehicle, and takes away the rider that FindComponent would
        // otherwise find again.
        Cars().ForcedRemoveObjectByID(id);
    }
}

TEST_F(SmartCarManagerTest, BlowsAtABikeMeetItsRider)
{
    for (const char* name : {Motorbike, "Vehicle/Moto/Bicycle"})
    {
        SCOPED_TRACE(name);
        const int id = Spawn(name, {"NPC/SimpleMan1"});
        world.Run(0.3f);
        // The blow lands 0.6 beside the bike and not on the rider, yet it is expected to count as
        // his.
        const Vector3 besideTheSaddle = Place(id) + Vector3{0.6f, 0.9f, 0.3f};
        Dial<IMeleeHitReceiverManager>(id).HitMelee({.ownerId = id,
                                                     .otherId = Player().GetPlayerID(),
                                                     .damage = 50.0f,
                                                     .damageType = DamageType::Slice,
                                                     .hitPos = besideTheSaddle,
                                                     .hitDir = Vector3::Forward});
        const std::shared_ptr<VehicleStatus> status = Cars().RemoveVehicleControl(id);
        // The bike is unhurt, as the rider took the full 50.
        EXPECT_EQ(status->currentHealth, status->info->defaultHealth);
        EXPECT_EQ(status->npcStatus[0]->currentHP, status->npcStatus[0]->npcInfo->maxHealth - 50.0f);
    }
}

TEST_F(SmartCarManagerTest, DestroyedCarsBecomeWrecks)
{
    const float experience = Experience();
    const int shot = Spawn(SmartCarSedan, Couple);
    // Nobody is the attacker here, so the experience below must not move.
    Shoot(shot, 1000.0f);
    EXPECT_TRUE(IsWreck(shot));
    EXPECT_FALSE(Cars().IsContainsParentId(shot));
    EXPECT_EQ(Experience(), experience);

    // Placed 10 to the left, so that the first wreck does not get in its way.
    const int blownUp = Spawn(SmartCarPoliceCar, SmartCarPatrol, {-10, 0.1f, 20});
    // This time the player is to blame, and the experience has to grow.
    Dial<IExplodableManager>(blownUp).Explode(blownUp, Player().GetPlayerID(), {}, Vector3::Up, 1000.0f,
                                              DamageType::Fire, 10.0f, ForceMode::Impulse);
    EXPECT_TRUE(IsWreck(blownUp));
    EXPECT_GT(Experience(), experience);

    const int kicked = Spawn(SmartCarSedan, {}, {10, 0.1f, 20});
    // A kick goes through the base class and not through Hit, but must end in the same kind of
    // wreck.
    Dial<IKickableManager>(kicked).Kick(kicked, 1000.0f, 500.0f, Place(kicked), Vector3::Forward);
    EXPECT_TRUE(IsWreck(kicked));
    // Some more frames, in which something still pointing at a removed car would come to light.
    world.Run(0.5f);
}

TEST_F(SmartCarManagerTest, IsPushedPulledAndLifted)
{
    const int id = Spawn(SmartCarSedan, Couple);
    // Lets the car settle, so that the start is read at rest.
    world.Run(1.0f);
    const float start = Place(id).z;
    // A change of speed by 3 for one second; friction may eat a good part, so just 0.5 is asked
    // for.
    EXPECT_TRUE(Dial<IRopeDraggableManager>(id).Drag(id, Vector3::Forward, 3.0f));
    world.Run(1.0f);
    EXPECT_GT(Place(id).z, start + 0.5f);

    // Upwards at 8 for half a second makes at most 4, less what gravity takes, which is still well
    // above 1.
    Dial<ITelekinesisReactable>(id).Grab(id, {0, 8, 0});
    world.Run(0.5f);
    Dial<ITelekinesisReactable>(id).GrabEnd(id);
    EXPECT_GT(Place(id).y, 1.0f);
    world.Run(4.0f);
    // Once let go, the car has to come down again.
    EXPECT_LT(Place(id).y, 1.0f);
    ASSERT_EQ(CountOwners(id), 1);
}

TEST_F(SmartCarManagerTest, ItsBalloonGoesWithIt)
{
    const int id = Spawn(SmartCarSedan, {});
    world.Run(0.5f);
    Dial<IAerostatAttacherManager>(id).AttachAerostat(id, Place(id) + Vector3::Up);
    // Nobody gets into a car that hangs on a balloon.
    EXPECT_FALSE(Cars().IsPlayerCanGetInVehicle(id));
    world.Run(1.0f);
    // Out and in again gives the car a new body, so the balloon has to be tied on a second time.
    Cars().AddVehicleControl(Cars().RemoveVehicleControl(id));
    world.Run(8.0f);
    // Still rising after the move shows that the balloon really pulls at the new body.
    EXPECT_GT(Place(id).y, 3.0f);
    Bean<IAerostatManager>().ForceBlow(id);
    world.Run(4.0f);
    EXPECT_LT(Place(id).y, 1.0f);
}

TEST_F(SmartCarManagerTest, HangsStillOnItsBalloon)
{
    const int id = Spawn(SmartCarSedan, {});
    Dial<IAerostatAttacherManager>(id).AttachAerostat(id, Place(id) + Vector3::Up);
    world.Run(5.0f);
    for (int second = 0; second < 10; ++second)
    {
        // Ten readings, a second apart, must stay between 7 and 15. A car that swings wildly or
        // climbs on would leave that band.
        EXPECT_NEAR(Place(id).y, 11.0f, 4.0f) << second;
        world.Run(1.0f);
    }
}

TEST_F(SmartCarManagerTest, MotorbikesThrowTheirRidersWhenKicked)
{
    const int id = Spawn(Motorbike, {"NPC/SimpleMan1"});
    world.Run(0.3f);
    // The damage of 5 is small, so that the motorbike survives and what is seen is the throw and
    // not a wreck.
    Dial<IKickableManager>(id).Kick(id, 5.0f, 800.0f, Place(id) + Vector3::Up * 0.5f, Vector3::Right);
    EXPECT_EQ(Cars().GetNpcCount(), 0);
    // The rider has not vanished but now walks under another manager.
    EXPECT_EQ(Bean<INPCManager>().GetNpcCount(), 1);
}

TEST_F(SmartCarManagerTest, KnowsItsPolicemen)
{
    const int civil = Spawn(SmartCarSedan, Couple);
    const int police = Spawn(SmartCarPoliceCar, SmartCarPatrol, {-10, 0.1f, 20});
    // Asked with the id of the car, since that is what the police interface takes here.
    EXPECT_FALSE(dynamic_cast<IPolicemanHolder&>(Cars()).IsIDPoliceman(civil));
    EXPECT_TRUE(dynamic_cast<IPolicemanHolder&>(Cars()).IsIDPoliceman(police));
    std::vector<Policeman> policemen;
    dynamic_cast<IPolicemanHolder&>(Cars()).GetAlivePolicemansPositions(policemen);
    EXPECT_EQ(policemen.size(), 2u); // he and his car
}

// Whatever happens to cars, each has one owner or is a wreck, and all who sit somewhere are known.
TEST_F(SmartCarManagerTest, NothingGetsLostInAMess)
{
    auto& traffic = Bean<ITrafficManager>();
    // A fixed seed, so that a failure at some turn comes back at the same turn.
    RandomGenerator random{7};
    std::vector<int> ids;
    // The third and the sixth are motorbikes, the others sedans. They stand 12 apart, from -30 to
    // 30.
    for (int i = 0; i < 6; ++i)
        ids.push_back(Cars().SpawnSmartCar(i % 3 == 2 ? Motorbike : SmartCarSedan, {"NPC/SimpleMan1"},
                                           {12.0f * static_cast<float>(i) - 30.0f, 0.1f, 25}, {}, -1.0f));
    for (int turn = 0; turn < 120; ++turn)
    {
        // The upper bound is left out, so the index stays within the list; the same holds for the
        // eight cases below.
        const int id = ids[random.Range(0, static_cast<int>(ids.size()))];
        switch (random.Range(0, 8))
        {
        case 0:
            // Small damage, so that a car lives through several hits before it turns into a wreck.
            Shoot(id, 8.0f, Player().GetPlayerID());
            break;
        case 1:
            Dial<IKickableManager>(id).Kick(id, 5.0f, 900.0f, Place(id), Vector3::Right);
            break;
        case 2:
            Dial<ITelekinesisReactable>(id).Grab(id, {0, 6, 0});
            break;
        case 3:
            Dial<ITelekinesisReactable>(id).GrabEnd(id);
            break;
        case 4:
            Dial<IRopeDraggableManager>(id).Drag(id, Vector3::Forward, 3.0f);
            break;
        case 5:
            Dial<IAerostatAttacherManager>(id).AttachAerostat(id, Place(id) + Vector3::Up);
            break;
        case 6:
            Bean<IAerostatManager>().ForceBlow(id);
            break;
        case 7:
            // Moves the car to the other side, whichever of the two has it. When neither does, as
            // with a wreck, nothing happens.
            if (const auto status = Cars().RemoveVehicleControl(id))
                traffic.AddVehicleControl(status);
            else if (const auto parked = traffic.RemoveVehicleControl(id))
                Cars().AddVehicleControl(parked);
            break;
        }
        // The events have to work themselves out in running frames before the count means
        // something.
        world.Run(0.1f);
        std::vector<int> seen;
        // Collects the ids of the vehicle bodies in the scene, to be compared with what the
        // managers claim to own.
        for (const IVehiclePresenter* vehicle : Scenes::FindComponents<IVehiclePresenter>())
            seen.push_back(vehicle->ID());
        for (int each : ids)
        {
            const auto bodies = std::ranges::count(seen, each);
            // No car may be owned twice, which would happen if a hand-over forgot to remove it.
            ASSERT_LE(CountOwners(each), 1) << "turn " << turn;
            ASSERT_LE(bodies, 1) << "turn " << turn;
            // An owned car must have a body. A body without an owner is allowed, as that is what a
            // wreck looks like.
            ASSERT_GE(bodies, CountOwners(each)) << "turn " << turn;
        }
        const int seated = Cars().GetNpcCount() + traffic.GetNpcCount();
        // Each seated body must belong to a car of one of the two managers; one left behind in the
        // scene makes the left side larger.
        ASSERT_EQ(std::ssize(Scenes::FindComponents<TransportNPCPresenter>()), seated) << "turn " << turn;
    }
}

TEST_F(SmartCarManagerTest, DrivingTakesNoMemory)
{
    // Four police cars, 8 apart, set to chase so that steering and behaviour have real work to do.
    for (int i = 0; i < 4; ++i)
        Cars().SetCarBehaviour(Spawn(SmartCarPoliceCar, SmartCarPatrol, {8.0f * static_cast<float>(i), 0.1f, 60}),
                               CarBehaviourType::QuestChaseCar);
    // Warms up first, so that what is allocated once at the start is not counted.
    world.Run(3.0f);
    auto& manager = dynamic_cast<SmartCarManager&>(Cars());
    // Counts from here on, so it has to stand after the setup and directly before the loop.
    const AllocationCount allocations;
    for (int i = 0; i < 100; ++i)
    {
        // Called directly and not through the world, so that just the manager's own work is
        // measured.
        manager.PhysicsStep();
        manager.Frame();
    }
    EXPECT_EQ(allocations.Get(), 0);
}
