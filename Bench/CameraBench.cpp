#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/World.h"
#include "Global/LoadScene/GameModeType.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Mission/Camera/ICameraManager.h"

namespace
{
// Circles somebody who walks along a wall in the city.
void FollowInTheCity(benchmark::State& state)
{
    KeyValueStore::Main().Close(); // what the last one saved
    World world;
    world.LoadScene("Menu");
    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::GlobalGame);
    world.Run(8.0f);
    SceneObject& walker = SceneObject::Create("Walker");
    walker.SetPosition({-69.7f, 0.15f, -100.0f});
    auto& manager = SceneContext::Instance().GetBean<ICameraManager>();
    manager.SetFollowTarget(&walker, false);
    SceneContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::Horizontal, 0.01f);
    world.Run(0.1f);

    auto& component = dynamic_cast<Component&>(manager);
    for (auto _ : state)
    {
        walker.SetPosition(walker.Position() + Vector3{0, 0, 0.001f});
        component.PhysicsStep();
        component.LateFrame();
    }
}

const Benchmark follow{"A frame and step of the camera in the city", FollowInTheCity, nullptr, Goal::Microseconds(20)};
}
