#include "Mission/PlayerShoot/ShotRays.h"

#include "Engine/Objects/Layers.h"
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
