#include "Mission/PlayerShoot/ShotRays.h"

#include "Engine/Objects/Layers.h"
#include "Engine/Physics/Collider.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/PlayerShoot/ShotResult.h"
#include "Mission/Testing/MissionTest.h"

using ShotRaysTest = MissionTest;

TEST_F(ShotRaysTest, AShotAtTheHeadMeetsTheHead)
{
    const int id = Bean<INPCManager>().SpawnSmartNPC("NPC/Boxer1", {0.0f, 0.0f, 6.0f}, {});
    Bean<INPCManager>().SetNPCBehaviour(id, NPCBehaviourType::Frozen);
    world.Run(1.0f);
    const ShotRays rays(Bean<ICameraManager>(), Player(), Layers::All);
    const auto shoot = [&](float aside, float height)
    {
        const ShotResult shot = rays.MakePreshot({aside, height, 1.0f}, {0.0f, 0.0f, 20.0f}, false);
        EXPECT_EQ(shot.shootedHittableID, id);
        return shot.shootedHittable->bodyPartType;
    };
    EXPECT_EQ(shoot(0.0f, 1.65f), BodyPartType::Head);
    EXPECT_EQ(shoot(0.0f, 1.2f), BodyPartType::Body);
    EXPECT_EQ(shoot(0.2f, 1.6f), BodyPartType::Body);
}

TEST_F(ShotRaysTest, AimsAtWhoLeansOnTheShootersCar)
{
    ShotRays rays(Bean<ICameraManager>(), Player(), Layers::All);
    rays.bounds = Bounds::FromSize(Vector3::Up, {2.0f, 2.0f, 5.0f});
    const Ray sight = Bean<ICameraManager>().GetShootRay();
    SceneObject& target = SceneObject::Create("Target");
    target.SetPosition(sight.At((2.8f - sight.origin.z) / sight.direction.z));
    target.Add<BoxCollider>().SetSize({0.5f, 0.5f, 0.5f});
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({-0.4f, 1.2f, 0.5f});
    EXPECT_LT(Angle(rays.GetCameraShotDirection(muzzle), target.Position() - muzzle.Position()), 3.0f);
}

TEST_F(ShotRaysTest, WhoSeesPastCoverShootsPastItButThroughNoWall)
{
    const ShotRays rays(Bean<ICameraManager>(), Player(), Layers::All);
    const Ray sight = Bean<ICameraManager>().GetShootRay();
    const Ray shot{{-0.4f, 1.2f, 0.5f}, Vector3::Forward};
    const Vector3 beside = sight.At(Distance(sight.origin, shot.origin));
    ASSERT_GT(beside.z, shot.origin.z + 0.02f);
    SceneObject& cover = SceneObject::Create("Cover");
    cover.SetPosition(shot.At(1.0f));
    cover.Add<BoxCollider>().SetSize({0.3f, 0.3f, 0.3f});
    EXPECT_LT(Distance(rays.PassCover(shot).origin, beside), 0.001f);

    SceneObject& house = SceneObject::Create("House"); // its wall between both starts
    house.SetPosition({0.0f, 0.0f, (shot.origin.z + beside.z) * 0.5f + 10.0f});
    house.Add<BoxCollider>().SetSize({20.0f, 20.0f, 20.0f});
    EXPECT_EQ(rays.PassCover(shot).origin, shot.origin);
}
