/*
 * Sets the engine's basic work with objects against plain C++ of a similar size: frames with
 * callbacks against bare virtual calls, a moved tree against matrix products, a copied template
 * against bare allocations. Frames of objects without callbacks are set against an empty world.
 * Three goals are ratios to these baselines, while copying has a limit in microseconds.
 */
#include "Bench/Benchmark.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Templates.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

namespace
{
// Overrides Frame with next to no work, so that the cost of reaching the component dominates.
class Counter final : public Component
{
public:
    void Frame() override { ++frames; }
    int frames = 0;
};
const ComponentClass<Counter> counterClass{"BenchCounter"};

// Has no Frame of its own, which makes it the silent case. Its described fields give the copied
// template some data to carry.
class Part final : public Component
{
public:
    void Describe(Fields& fields) override { fields("weight", weight)("owner", owner)("size", size); }

    float weight = 1.0f;
    Ref<SceneObject> owner;
    Vector3 size;
};
const ComponentClass<Part> partClass{"BenchPart"};

void FillWorld(int objects, bool hasCallbacks)
{
    for (int i = 0; i < objects; ++i)
    {
        SceneObject& object = SceneObject::Create("Object");
        // Both arms are cast to void, because Add returns references to two unrelated types and
        // the conditional needs one common type.
        hasCallbacks ? void(object.Add<Counter>()) : void(object.Add<Part>());
    }
}

void RunFrames(benchmark::State& state, int objects, bool hasCallbacks)
{
    World world;
    FillWorld(objects, hasCallbacks);
    for (auto _ : state)
        world.RunFrame(0.001f);
}

void FramesOfCounters(benchmark::State& state)
{
    RunFrames(state, 10'000, true);
}
void FramesOfParts(benchmark::State& state)
{
    RunFrames(state, 10'000, false);
}
void FramesOfNothing(benchmark::State& state)
{
    RunFrames(state, 0, false);
}

void VirtualCalls(benchmark::State& state)
{
    World world;
    FillWorld(10'000, true);
    // Collected once before the timing, so that the loop holds nothing but the calls.
    const std::vector<Component*> components = Scenes::FindComponents<Component>();
    for (auto _ : state)
        for (Component* component : components)
            component->Frame();
}

void MoveTree(benchmark::State& state)
{
    // 9 branches of 10 twigs of 10 leaves.
    World world;
    SceneObject& root = SceneObject::Create("Root");
    std::vector<SceneObject*> objects{&root};
    // Takes itself as a parameter, since a lambda can't name itself in its own body. The return
    // type is written out because the recursive call needs it before it could be deduced.
    const auto grow = [&](const auto& grow, SceneObject& parent, int levels) -> void
    {
        // The root gets 9 children and the next two levels 10 each: 9 + 90 + 900, and with the
        // root 1,000 objects. At level 0 the loop ends at once.
        for (int i = 0; i < (levels == 3 ? 9 : 10) && levels > 0; ++i)
        {
            SceneObject& child = SceneObject::Create("Child", &parent);
            child.SetLocalPose({1.0f, 2.0f, 3.0f}, Quaternion::Euler({10.0f, 20.0f, 30.0f}));
            objects.push_back(&child);
            grow(grow, child, levels - 1);
        }
    };
    grow(grow, root, 3);

    float x = 0.0f;
    for (auto _ : state)
    {
        // Moves the root on in each round, so that the positions below it have to follow before
        // they are read.
        root.SetPosition({x += 0.01f, 0.0f, 0.0f});
        for (const SceneObject* object : objects)
            benchmark::DoNotOptimize(object->Position());
    }
}

void MatrixProducts(benchmark::State& state)
{
    // One matrix for each object in MoveTree.
    const std::vector<Matrix4> matrices(1000,
                                        Matrix4::FromPose({1, 2, 3}, Quaternion::Euler({10, 20, 30}), Vector3::One));
    Matrix4 root;
    for (auto _ : state)
    {
        // Makes the compiler assume that root has changed, or it could work out the products once
        // and reuse them in each round.
        benchmark::DoNotOptimize(root);
        for (const Matrix4& matrix : matrices)
            benchmark::DoNotOptimize(root * matrix);
    }
}

std::string TemplateOf30()
{
    std::string children;
    // 29 children and the machine itself make 30 objects, with two components each 60. The comma
    // goes before each child but the first.
    for (int i = 0; i < 29; ++i)
        children += std::string(i ? "," : "") + R"({"name": "Part", "components": ["BenchPart", "BenchCounter"]})";
    return R"({"name": "Machine", "components": ["BenchPart", "BenchCounter"], "children": [)" + children + "]}";
}

void CopyTemplate(benchmark::State& state)
{
    World world;
    // Must come before Templates::Get, which looks the template up by this name.
    ContentFiles::Define("BenchMachine", TemplateOf30());
    const SceneObject& machine = Templates::Get("BenchMachine");
    for (auto _ : state)
    {
        SceneObject& copy = SceneObject::Copy(machine);
        // Destroying the copy isn't timed, but has to happen in each round, or the world would
        // fill with machines.
        state.PauseTiming();
        copy.DestroyNow();
        state.ResumeTiming();
    }
}

void AllocateParts(benchmark::State& state)
{
    for (auto _ : state)
    {
        std::vector<std::unique_ptr<char[]>> parts;
        parts.reserve(90);
        // 90 blocks match the 30 objects and 60 components of CopyTemplate, as if each took a
        // single allocation.
        for (int i = 0; i < 90; ++i)
            parts.emplace_back(new char[128]);
        benchmark::DoNotOptimize(parts.data());
        state.PauseTiming();
        parts.clear();
        state.ResumeTiming();
    }
}

const Benchmark callbacks{"Frame of 10,000 components", FramesOfCounters, VirtualCalls, Goal::Times(2.0)};
const Benchmark silent{"Frame of 10,000 objects without callbacks", FramesOfParts, FramesOfNothing, Goal::Times(1.5)};
const Benchmark moving{"Move the root of 1,000 objects, read positions", MoveTree, MatrixProducts, Goal::Times(3.0)};
const Benchmark copying{"Copy a template of 30 objects, 60 components", CopyTemplate, AllocateParts,
                        Goal::Microseconds(30.0)};
}
