/*
 * Measures a whole world frame with one humanoid who walks straight ahead. The scene puts a body,
 * a capsule, an animator and FootWalker on one object; FootWalker hands the first three to the
 * motor when it starts, then feeds the motor the same forward input in each physics step.
 */
#include "Bench/Benchmark.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/World.h"
#include "Global/Testing/SilentSounds.h"
#include "Mission/NPC/HumanoidMovementController.h"

namespace
{
class FootWalker final : public Component
{
public:
    void Started() override
    {
        // Dereferences what Get finds, so the object must carry all three; the scene lists them
        // before "BenchFootWalker".
        motor.Init(*Object().Get<Rigidbody>(), Object(), *Object().Get<Collider>(), *Object().Get<Animator>());
    }
    void PhysicsStep() override { motor.MoveProcess({.forwardInput = 1.0f, .lookDirection = Vector3::Forward}); }

private:
    // Must stay above motor, whose initialiser uses it: members are built in the order of their
    // declaration.
    SilentSounds sounds;
    HumanoidMovementController motor{nullptr, nullptr, Layers::All, sounds};
};
const ComponentClass<FootWalker> walkerClass{"BenchFootWalker"};

void WalkOnFoot(benchmark::State& state)
{
    World world;
    // The ground's top lies at y = -0.5 + 0.5 = 0, and the capsule's bottom just above it at 0.9 -
    // 1.78 / 2 = 0.01.
    ContentFiles::Define("Scenes/BenchFoot", R"({"objects": [
        {"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [9999, 1, 9999]}]},
        {"name": "Walker", "components": [
            {"class": "Rigidbody", "locks": ["RotationX", "RotationZ"]},
            {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "radius": 0.28, "height": 1.78},
            {"class": "Animator", "avatar": "/Human/Avatar", "controller": "/Human/OnFoot"}, "BenchFootWalker"],
         "children": [{"template": "/Human/Figure"}]}]})");
    world.LoadScene("BenchFoot");
    for (auto _ : state)
        world.RunFrame(0.02f);
}

const Benchmark onFoot{"A frame and step of somebody on foot: motor, animation, physics", WalkOnFoot, nullptr,
                       Goal::Microseconds(50)};
}
