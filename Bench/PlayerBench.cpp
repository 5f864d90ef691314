#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/World.h"
#include "Global/LoadScene/GameModeType.h"
#include "Global/LoadScene/IGameModeManager.h"

namespace
{
void PlayOnFoot(benchmark::State& state)
{
    World world;
    ContentFiles::Define("Scenes/MainLocation", R"({"objects": [
        {"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [9999, 1, 9999]}]},
        {"name": "Places", "components": [{"class": "MapPlacesHelper", "places": [{"placeType": "Home", "placePoint": "."}]}]}]})");
    world.LoadScene("Menu");
    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::GlobalGame);
    world.Run(8.0f);
    GlobalContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
    for (auto _ : state)
        world.RunFrame(0.02f);
    ContentFiles::ForgetDefined();
}

const Benchmark player{"A frame and step with the player running: all of the mission but the city", PlayOnFoot, nullptr,
                       Goal::Microseconds(100)};
}
