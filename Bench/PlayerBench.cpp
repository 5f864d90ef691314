/*
 * Measures a mission's frame for the ways in which the player can move: on foot, falling, under a
 * parachute, on a skateboard, in flight and on a wall. Each function builds an OpenMission, brings
 * the player into that state with input events, a teleport or an equipped item, and then times
 * nothing but the world's frames. Input that should last is raised once before the loop.
 */
#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
void PlayOnFoot(benchmark::State& state)
{
    OpenMission mission;
    // No event with 0 follows, unlike in Press, so the player isn't told to stop during the loop.
    GlobalContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

const Benchmark player{"A frame and step with the player running: all of the mission but the city", PlayOnFoot, nullptr,
                       Goal::Microseconds(100)};

// Presses and lets go with no frame in between.
void Press(InputType type)
{
    auto& input = GlobalContext::Instance().GetBean<IInputManager>();
    input.RaiseInputEvent(type, 1.0f);
    input.RaiseInputEvent(type, 0.0f);
}

// From so high that the ground stays far.
void Fall(OpenMission& mission)
{
    // Even at a speed of 60 the ground would be 500 seconds away, or 25,000 frames of 0.02 s.
    SceneContext::Instance().GetBean<IPlayerManager>().TeleportPlayer({0, 30000, 0}, {}, true);
    // The fall has to be under way before the timing, or before PlayParachute presses its key.
    mission.world.Run(2.0f);
}

void PlayFreeFall(benchmark::State& state)
{
    OpenMission mission;
    Fall(mission);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

void PlayParachute(benchmark::State& state)
{
    OpenMission mission;
    Fall(mission);
    Press(InputType::Parachute);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

void PlaySkateboard(benchmark::State& state)
{
    OpenMission mission;
    // This press is all that sets the function apart from PlayOnFoot.
    Press(InputType::Interact);
    GlobalContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

void PlayFlight(benchmark::State& state)
{
    OpenMission mission;
    SceneContext::Instance().GetBean<ISlotsManager>().EquipItem("Fly");
    // Leaves the item a second to come into place before its key is pressed.
    mission.world.Run(1.0f);
    Press(InputType::Ability1);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

// Up a wall without an end.
void PlayWallClimb(benchmark::State& state)
{
    OpenMission mission;
    SceneContext::Instance().GetBean<ISlotsManager>().EquipItem("WallClimbing");
    // Goes under "Town", the object to which OpenMission gives the StaticCollidersHelper, so it
    // has to be found by that name.
    SceneObject& wall = SceneObject::Create("Wall", Scenes::FindObject("Town"));
    // With a thickness of 1 the near face is at z = 0.8, just in front of the origin. The wall
    // reaches 45,000 up.
    wall.SetPosition({0.0f, 0.0f, 1.3f});
    wall.Add<BoxCollider>().SetSize({10.0f, 90000.0f, 1.0f});
    mission.world.Run(1.0f);
    auto& input = GlobalContext::Instance().GetBean<IInputManager>();
    // The order counts: first the jump at the wall, then half a second, and only then forward. The
    // jump isn't released.
    input.RaiseInputEvent(InputType::Jump, 1.0f);
    mission.world.Run(0.5f);
    input.RaiseInputEvent(InputType::VerticalMove, 1.0f);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

const Benchmark flight{"A frame and step in flight", PlayFlight, nullptr, Goal::Microseconds(100)};
const Benchmark wallClimb{"A frame and step on a wall", PlayWallClimb, nullptr, Goal::Microseconds(100)};
const Benchmark freeFall{"A frame and step in free fall", PlayFreeFall, nullptr, Goal::Microseconds(100)};
const Benchmark parachute{"A frame and step under a parachute", PlayParachute, nullptr, Goal::Microseconds(100)};
const Benchmark skateboard{"A frame and step on a skateboard", PlaySkateboard, nullptr, Goal::Microseconds(100)};
}
