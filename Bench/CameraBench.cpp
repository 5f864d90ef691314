#include "Bench/Benchmark.h"

#include "Bindero/Core/SceneContext.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/World.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Testing/CameraServices.h"

namespace
{
// Circles somebody who walks along a wall in the city.
void FollowInTheCity(benchmark::State& state)
{
    World world;
    ContentFiles::Define("Scenes/BenchCamera", R"({"objects": [
        {"name": "Context", "components": [{"class": "SceneContext",
            "singletonBeanPresetObjects": ["Services", "GameCamera"]}]},
        {"name": "Services", "components": ["PoolManager", "PedestrianManager", )" +
                                                   std::string(QuietServices) + R"(]},
        {"name": "Player", "position": [-69.7, 0.15, -100]},
        {"name": "GameCamera", "template": "/Camera/GameCamera"}]})");
    world.LoadScene("BenchCamera");
    Scenes::Load("MainLocation", SceneLoadMode::Additive);
    SceneObject& player = *Scenes::FindObject("Player");
    auto& manager = SceneContext::Instance().GetBean<ICameraManager>();
    manager.SetFollowTarget(&player, false);
    SceneContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::Horizontal, 0.01f);
    world.Run(0.1f);

    auto& component = dynamic_cast<Component&>(manager);
    for (auto _ : state)
    {
        player.SetPosition(player.Position() + Vector3{0, 0, 0.001f});
        component.PhysicsStep();
        component.LateFrame();
    }
}

const Benchmark follow{"A frame and step of the camera in the city", FollowInTheCity, nullptr, Goal::Microseconds(20)};
}
