#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/World.h"
#include "Global/LoadScene/GameModeType.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <stdexcept>

namespace
{
// The city after somebody knocked over so many things around the player.
void LieAbout(benchmark::State& state, int count)
{
    KeyValueStore::Main().Close(); // what the last one saved
    World world;
    world.LoadScene("Menu");
    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::GlobalGame);
    world.Run(8.0f);
    for (PseudoDynamicObject* prop : Scenes::FindComponents<PseudoDynamicObject>())
        if (count > 0 && prop->IsActiveAndEnabled())
        {
            prop->SetUpRigidBody();
            prop->RigidbodyInstance()->SetVelocity({2.0f, 1.0f, 0.0f});
            --count;
        }
    if (count > 0)
        throw std::runtime_error("There are too few props around the player");
    world.Run(3.0f);
    for (auto _ : state)
        world.RunFrame(0.02f);
}

const Benchmark props{"A frame and step with 50 props that lie about, against a tidy city",
                      [](benchmark::State& state) { LieAbout(state, 50); },
                      [](benchmark::State& state) { LieAbout(state, 0); }, Goal::MicrosecondsMore(200)};
}
