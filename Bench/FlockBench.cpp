/*
 * Measures one frame's worth of bird processing for four flocks that are already in the air. A
 * scene written here as JSON supplies the spawner, each flock is a copy of the bird template
 * spawned from it, and a warm-up brings them into flight before the timing starts.
 */
#include "Bench/Benchmark.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Templates.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"
#include "Mission/NonInteractiveEnvironment/Flock3D.h"

namespace
{
// Four flocks of twelve birds in the air.
void FlyingBirds(benchmark::State& state)
{
    // Has to be defined before LoadScene asks for "Sky".
    ContentFiles::Define("Scenes/Sky", R"({"objects": [{"name": "Spawn", "components": [{"class": "FlockSpawn",
        "scareBound": {"centre": [0, 0, 0], "size": [99, 99, 99]}, "spawnPositions": [".", ".", ".", ".", ".", ".", ".", ".", ".", ".", ".", "."],
        "anchors": [{"LimitBound": {"centre": [0, 20, 40], "size": [16, 8, 16]}, "LimitAnchor": "."}]}]}]})");
    World world;
    world.LoadScene("Sky");
    auto* spawn = Scenes::FindComponent<FlockSpawn>();
    std::vector<Flock3D*> flocks;
    for (int i = 0; i < 4; ++i)
    {
        flocks.push_back(SceneObject::Copy(Templates::Get("Animals/Bird")).Get<Flock3D>());
        flocks.back()->Spawn(*spawn);
    }
    // 100 frames of 1/60 s give about 1.7 s of flight.
    for (int i = 0; i < 100; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        for (Flock3D* flock : flocks)
            flock->UpdateProcess({}, {});
    }
    // Leaves out World::RunFrame, so that only UpdateProcess is timed.
    for (auto _ : state)
        for (Flock3D* flock : flocks)
            flock->UpdateProcess({}, {});
}
const Benchmark flyingBirds{"Four flocks of birds in flight, a frame", FlyingBirds, nullptr, Goal::Microseconds(10)};
}
