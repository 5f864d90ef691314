#include "Engine/Physics/Rigidbody.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Testing/ShootingTargets.h"

namespace
{
// Far from the player. A car's blast reaches 8 metres and does 90 damage in its middle.
class ExplosionManagerTest : public MissionTest
{
protected:
    void Explode(std::span<Collider* const> ignored = {})
    {
        Bean<IExplosionManager>().InitExplosion(-1, ExplosionType::Car, centre, ignored);
    }

    Vector3 centre{200.0f, 1.0f, 0.0f};
    ShootingTargets& targets = ShootingTargets::Make(Bean<IUniversalDialer>());
};

TEST_F(ExplosionManagerTest, HurtsLessFartherAwayAndNotBehindAWall)
{
    targets.Add(-1001, centre + Vector3(2.5f, 0.0f, 0.0f));
    targets.Add(-1002, centre + Vector3(0.0f, 0.0f, 6.5f));
    targets.Add(-1003, centre + Vector3(-4.0f, 0.0f, 0.0f));
    targets.Add(-1004, centre + Vector3(0.0f, 0.0f, -12.0f));
    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetPosition(centre + Vector3(-2.0f, 0.0f, 0.0f));
    wall.Add<BoxCollider>().SetSize({0.2f, 4.0f, 4.0f});
    Explode();
    ASSERT_EQ(targets.blasts.size(), 2u);
    for (const ShootingTargets::Blast& blast : targets.blasts)
        EXPECT_NEAR(blast.damage, blast.id == -1001 ? 67.5f : 22.5f, 0.1f);
}

TEST_F(ExplosionManagerTest, StrikesAnEntityOnceAndPushesLooseThings)
{
    SceneObject& car = targets.Add(-1001, centre + Vector3(3.0f, 0.0f, 0.0f));
    SceneObject::Create("Wheel", &car).Add<BoxCollider>();
    SceneObject& crate = SceneObject::Create("Crate");
    crate.SetPosition(centre + Vector3(0.0f, 0.0f, 3.0f));
    crate.Add<BoxCollider>();
    auto& body = crate.Add<Rigidbody>();
    Explode();
    EXPECT_EQ(targets.blasts.size(), 1u);
    world.Run(0.1f);
    EXPECT_GT(body.Velocity().z, 3.0f);

    Collider* const ignored[] = {car.Get<Collider>()};
    car.Find("Wheel")->Destroy();
    Explode(ignored);
    EXPECT_EQ(targets.blasts.size(), 1u);
}

TEST_F(ExplosionManagerTest, ThrowsPeopleAndDrivenCars)
{
    centre = {0.0f, 0.5f, 25.0f};
    auto& people = Bean<INPCManager>();
    auto& cars = Bean<ISmartCarManager>();
    const int man = people.SpawnSmartNPC("NPC/SimpleMan1", {-3.0f, 0.1f, 25.0f}, {});
    people.SetNPCBehaviour(man, NPCBehaviourType::QwestNPC1);
    const int car =
        cars.SpawnSmartCar("Vehicle/Car/Cadilo", {"NPC/SimpleMan1"}, {3.0f, 0.1f, 25.0f}, Quaternion::Identity, -1.0f);
    cars.SetCarBehaviour(car, CarBehaviourType::None);
    world.Run(0.5f);
    Explode();
    world.Run(1.0f);
    EXPECT_LT(people.GetTargetTransform(man)->Position().x, -5.0f);
    Vector3 place;
    Quaternion rotation;
    ASSERT_TRUE(cars.GetVehiclePositionAndRotation(car, place, rotation));
    EXPECT_GT(place.x, 4.0f);
}

TEST_F(ExplosionManagerTest, OneBlastSetsOffAnother)
{
    targets.Add(-1001, centre + Vector3(3.0f, 0.0f, 0.0f));
    SceneObject& second = targets.Add(-1002, centre + Vector3(-3.0f, 0.0f, 0.0f));
    targets.onExplode = [&](int)
    {
        targets.onExplode = nullptr;
        Explode();
        second.SetActive(false); // gone before the first blast gets to it, whichever it was
    };
    Explode();
    EXPECT_GE(targets.blasts.size(), 3u);
    EXPECT_LE(targets.blasts.size(), 4u);
}
}
