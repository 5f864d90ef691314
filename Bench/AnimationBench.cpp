/*
 * Times whole frames of a world in which 60 figures are animated, and reads the resulting matrix
 * of each object. DefineContent writes the avatar, clips and controller as JSON text and has to
 * run before CreateFigure, which gets them by name from Assets. For comparison TurnMatrices does
 * one matrix product a bone and nothing else. The goal is a plain time, so that second figure is
 * printed but doesn't decide.
 */
#include "Bench/Benchmark.h"

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"

#include <fmt/format.h>

namespace
{
constexpr int AnimationFigureCount = 60;

// All 55 bones, each moving, in two clips that are mixed.
void DefineContent()
{
    std::string bones, turns, back;
    for (int i = 0; i < HumanBoneCount; ++i)
    {
        const std::string name = ToText(static_cast<HumanBone>(i));
        // Doubled braces come out of the format as single ones. The comma goes before each entry
        // but the first, as JSON allows none at the end.
        bones += fmt::format(R"({}{{"bone": "{}", "position": [0, 0.1, 0]}})", i ? "," : "", name);
        // The bone's number is part of its angles, so no two bones turn alike: bone 3 goes from
        // [3, 0, 10] to [-3, 20, 0]. Each entry starts with a comma because it follows the "time"
        // of its pose.
        turns += fmt::format(R"(, "{}": [{}, 0, 10])", name, i);
        back += fmt::format(R"(, "{}": [{}, 20, 0])", name, -i);
    }
    ContentFiles::Define("BenchAvatar", R"({"class": "Avatar", "bones": [)" + bones + "]}");
    for (const auto& [name, length] : {std::pair{"BenchWalk", 1.0f}, {"BenchRun", 0.7f}})
        ContentFiles::Define(name, fmt::format(R"({{"class": "AnimationClip", "length": {}, "loop": true,
            "poses": [{{"time": 0{}}}, {{"time": 0.5{}}}]}})",
                                               length, turns, back));
    // Forward stays at 0.5, short of the 1 at which Run has its place, so that the state keeps
    // mixing rather than playing one clip.
    ContentFiles::Define("BenchController", R"({"class": "AnimatorController", "floats": {"Forward": 0.5},
        "clips": {"Walk": "/BenchWalk", "Run": "/BenchRun"}, "layers": [{"name": "Base", "states": [
            {"name": "Ground", "mixY": "Forward", "mix": [{"clip": "Walk"}, {"clip": "Run", "at": [0, 1]}]}]}]})");
}

void CreateFigure()
{
    SceneObject& figure = SceneObject::Create("Figure");
    // The hips are there from the start and the other places are null. That ends the climb in the
    // function below, which would otherwise go on to ask for a parent of the topmost bone.
    SceneObject* objects[HumanBoneCount] = {&SceneObject::Create("Hips", &figure)};
    // Makes missing parents first, so the bones may come in any order and each is still made once.
    // A lambda can't name itself, so it is passed to itself as an argument.
    const auto create = [&](const auto& create, HumanBone bone) -> SceneObject&
    {
        SceneObject*& object = objects[static_cast<int>(bone)];
        if (!object)
            object = &SceneObject::Create(ToText(bone), &create(create, ParentOf(bone)));
        return *object;
    };
    for (int i = 0; i < HumanBoneCount; ++i)
        create(create, static_cast<HumanBone>(i));
    auto& animator = figure.Add<Animator>();
    animator.SetAvatar(&Assets::Get<Avatar>("BenchAvatar"));
    animator.SetController(&Assets::Get<AnimatorController>("BenchController"));
}

void AnimateFigures(benchmark::State& state)
{
    World world;
    DefineContent();
    for (int i = 0; i < AnimationFigureCount; ++i)
        CreateFigure();
    std::vector<const SceneObject*> bones;
    // The comma operator drops the result of push_back and returns true. The list holds the
    // figures as well as their bones.
    for (const auto& root : Scenes::Active().Roots())
        root->Visit([&](SceneObject& object) { return bones.push_back(&object), true; });
    for (auto _ : state)
    {
        world.RunFrame(0.016f);
        // World matrices are read inside the timed loop, so work that is put off until somebody
        // asks for them counts too.
        for (const SceneObject* bone : bones)
            benchmark::DoNotOptimize(bone->WorldMatrix());
    }
}

void TurnMatrices(benchmark::State& state)
{
    const std::vector<Matrix4> parents(AnimationFigureCount * HumanBoneCount);
    std::vector<Matrix4> worlds(parents.size());
    const Quaternion turn = Quaternion::Euler(10.0f, 20.0f, 30.0f);
    for (auto _ : state)
    {
        // 60 * 55 = 3,300 products an iteration, one for each bone of the other benchmark.
        for (size_t i = 0; i < parents.size(); ++i)
            worlds[i] = parents[i] * Matrix4::FromPose({0.0f, 0.1f, 0.0f}, turn);
        benchmark::DoNotOptimize(worlds.data());
    }
}

const Benchmark animation{"Animate 60 figures of 55 bones, read their poses", AnimateFigures, TurnMatrices,
                          Goal::Milliseconds(0.6)};
}
