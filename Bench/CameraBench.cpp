/*
 * Times the camera manager alone: its PhysicsStep and LateFrame are called directly, while the
 * rest of the world stands still. Starting the mission, choosing the target and the first tenth of
 * a second come before the loop and aren't timed.
 */
#include "Bench/Benchmark.h"
#include "Bench/StartMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Mission/Camera/ICameraManager.h"

namespace
{
// Circles somebody who walks along a wall in the city.
void FollowInTheCity(benchmark::State& state)
{
    World world;
    StartMission(world);
    SceneObject& walker = SceneObject::Create("Walker");
    walker.SetPosition({-69.7f, 0.15f, -100.0f});
    auto& manager = SceneContext::Instance().GetBean<ICameraManager>();
    manager.SetFollowTarget(&walker, false);
    SceneContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::Horizontal, 0.01f);
    world.Run(0.1f);

    // The bean is known by its interface, which doesn't offer the steps of a component. The cast
    // throws if the manager isn't one.
    auto& component = dynamic_cast<Component&>(manager);
    for (auto _ : state)
    {
        // A millimetre an iteration, so even 1,000 iterations take the walker only a metre along.
        walker.SetPosition(walker.Position() + Vector3{0, 0, 0.001f});
        component.PhysicsStep();
        component.LateFrame();
    }
}

const Benchmark follow{"A frame and step of the camera in the city", FollowInTheCity, nullptr, Goal::Microseconds(20)};
}
