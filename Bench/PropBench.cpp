/*
 * Measures what props cost once they are knocked loose. LieAbout tips over the first active ones
 * it finds and times the world's frames; a count of zero leaves the same city tidy for comparison.
 */
#include "Bench/Benchmark.h"
#include "Bench/StartMission.h"

#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <stdexcept>

namespace
{
// The city after somebody knocked over so many things around the player.
void LieAbout(benchmark::State& state, int count)
{
    World world;
    StartMission(world);
    for (PseudoDynamicObject* prop : Scenes::FindComponents<PseudoDynamicObject>())
        if (count > 0 && prop->IsActiveAndEnabled())
        {
            // Has to come first, since the next line uses the body at once.
            prop->SetUpRigidBody();
            prop->RigidbodyInstance()->SetVelocity({2.0f, 1.0f, 0.0f});
            --count;
        }
    // Count runs down to 0 when enough were found. A rest means the figure would stand for fewer
    // props than its name says.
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
