#pragma once

#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

#include <functional>

// A test of the player in vehicles.
class DriverTest : public MissionTest
{
protected:
    using MissionTest::MissionTest;

    void PressInteract()
    {
        Hold(InputType::Interact, 1.0f);
        world.Run(0.1f);
        Hold(InputType::Interact, 0.0f);
    }

    void GetIn()
    {
        PressInteract();
        RunUntil([this] { return Player().IsPlayerCarDrive(); });
        world.Run(0.2f);
    }

    void Drive(float throttle, float seconds)
    {
        Hold(InputType::VerticalMove, throttle);
        world.Run(seconds);
    }

    void Hit(int id, float damage)
    {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit({.ownerId = id, .otherId = -1, .damage = damage});
    }

    // By somebody who stands ten metres away and wants to shoot at the player.
    void ExpectSeenFromAllSides()
    {
        const Vector3 place = Player().GetPlayerPosition().Flat() + Vector3::Up * 1.4f;
        for (const Vector3& side : {Vector3::Forward, Vector3::Right, -Vector3::Forward, -Vector3::Right})
            EXPECT_TRUE(Bean<INPCShootManager>().TargetInVision(place + side * 10.0f, Player().GetPlayerTransform(),
                                                                Player().GetNPCTargetOffset()))
                << side.x << " " << side.z;
    }

    // The player gets into the vehicle beside him and has misfortunes on the way in, at the controls and on the way
    // out, in any order. He must walk on in the end.
    void SufferMishaps(int id, RandomGenerator& random)
    {
        auto& processor = Bean<ICurrentActorProcessor>();
        const Vector3 place = Player().GetPlayerPosition();
        const std::function<void()> mishaps[] = {
            [&] { PressInteract(); },
            [&] { Hold(InputType::VerticalMove, 1.0f); },
            [&] { Hold(InputType::VerticalMove, 0.0f); },
            [&] { Hit(id, 3000.0f); },
            [&] { Player().CallDie(); },
            [&] {
                Player().TeleportPlayer(place + Vector3{5, 1, 8}, {}, true);
            },
            [&] { KnockPlayerDown(); },
            [&] {
                processor.PlayerStepOnJumper({0, 6, 0});
            },
        };
        PressInteract();
        for (int i = 0; i < 6; ++i)
        {
            mishaps[random.Range(0, static_cast<int>(std::size(mishaps)))]();
            world.Run(random.Range(0.0f, 2.0f));
        }

        Hold(InputType::VerticalMove, 0.0f);
        for (int i = 0; i < 40 && !IsWalking(); ++i)
        {
            if (processor.GetCurrentActor() != &Bean<IDefaultPlayerActor>())
                PressInteract(); // out of the vehicle, or off the board
            world.Run(0.5f);
        }
        ASSERT_TRUE(IsWalking());
        EXPECT_TRUE(Bean<IDefaultView>().IsActive());
        const Vector3 start = Player().GetPlayerPosition();
        Hold(InputType::VerticalMove, -1.0f);
        world.Run(1.5f);
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_GT(Distance(start, Player().GetPlayerPosition()), 1.0f);
    }

    bool IsWalking()
    {
        return Player().IsAlive() && Bean<ICurrentActorProcessor>().GetCurrentActor() == &Bean<IDefaultPlayerActor>();
    }
    bool IsOnFoot() { return !Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle(); }
    float Speed() { return Player().GetPlayerVelocity().Length(); }
    float Count(GameStatisticsType type) { return Bean<IGameStatisticsManager>().GetRate(type); }
};
