/*
 * Measures physics on streets full of cars and walkers, driven by two small components that act in
 * PhysicsStep. FillStreets lays out the ground, houses, cars and walkers, and StreetSteps times
 * the world's frames over one street or ten. The ground has a layer of its own, so that the cars'
 * springs feel only the ground and their sensors only the rest.
 */
#include "Bench/Benchmark.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/World.h"

namespace
{
constexpr int GroundLayer = 1;
// Layer 1 is bit 1, so this mask is 2. Obstacles is its complement, and no layer is in both.
constexpr LayerMask OnGround{1u << GroundLayer};
constexpr LayerMask Obstacles{~(1u << GroundLayer)};

// Hangs on four springs, looks ahead and to the sides, and keeps its speed.
class StreetCar final : public Component
{
public:
    void PhysicsStep() override
    {
        Rigidbody& body = *Object().Get<Rigidbody>();
        const Quaternion& rotation = Object().Rotation();
        for (const Vector3 wheel : {Vector3{-0.8f, 0, 1.4f}, {0.8f, 0, 1.4f}, {-0.8f, 0, -1.4f}, {0.8f, 0, -1.4f}})
        {
            const Vector3 place = Object().ToWorldPoint(wheel);
            RaycastHit hit;
            // A wheel with no ground within 0.9 below it gets no force.
            if (!Physics::Raycast(place, -Vector3::Up, 0.9f, hit, OnGround, Triggers::Ignored))
                continue;
            // Pushes harder the closer the ground is, less a damping by vertical speed. At a
            // distance of 0.8 a resting wheel gets 0.1 * 40,000 = 4,000; one that rises at 1 gets
            // only 1,000.
            const float spring = (0.9f - hit.distance) * 40'000.0f - body.VelocityAt(place).y * 3'000.0f;
            // Acts at the wheel and not at the centre, so that uneven springs also turn the car
            // level.
            body.AddForceAt(Vector3::Up * spring, place);
        }
        // The boxes begin beyond the car's front, 2 from its centre, so that it doesn't find
        // itself.
        for (const Vector3 sensor : {Vector3{0, 0, 3.0f}, {-1.5f, 0, 3.0f}, {1.5f, 0, 3.0f}, {0, 0, 5.0f}})
            blocked += Physics::IsTouching(QueryShape::Box(Object().ToWorldPoint(sensor), {0.5f, 0.4f, 0.5f}, rotation),
                                           Obstacles, Triggers::Ignored);
        // The push shrinks as the car nears its speed of 8: at 5 it is 3, at 8 nothing. With
        // direction -1 the car drives backwards.
        body.AddForce(Object().Forward() * (direction * 8.0f - Dot(body.Velocity(), Object().Forward())),
                      ForceMode::Acceleration);
    }

    float direction = 1.0f;
    // Only counts what the sensors touch; the car doesn't brake for it.
    int blocked = 0;
};
const ComponentClass<StreetCar> carClass{"BenchStreetCar"};

class PhysicsWalker final : public Component
{
public:
    void PhysicsStep() override
    {
        Rigidbody& body = *Object().Get<Rigidbody>();
        // Keeps the vertical speed, so that gravity still works on the walker.
        body.SetVelocity({std::sin(angle) * 1.5f, body.Velocity().y, std::cos(angle) * 1.5f});
        // Leads the walker round in a circle, closed after about 314 steps.
        angle += 0.02f;
    }

    float angle = 0.0f;
};
const ComponentClass<PhysicsWalker> physicsWalkerClass{"BenchWalker"};

SceneObject& AddBox(const char* name, const Vector3& position, const Vector3& size, int layer)
{
    SceneObject& object = SceneObject::Create(name);
    object.SetPosition(position);
    object.SetLayer(layer);
    object.Add<BoxCollider>().SetSize(size);
    return object;
}

// Streets of houses side by side, each with 30 cars and 60 walkers on 300 metres.
void FillStreets(int count)
{
    AddBox("Ground", {0, -0.5f, 0}, {10'000, 1, 10'000}, GroundLayer);
    for (int street = 0; street < count; ++street)
    {
        // Houses reach 20 + 7.5 = 27.5 from the middle of their street, which leaves a gap of 5
        // between streets.
        const float x = 60.0f * static_cast<float>(street);
        for (int i = 0; i < 30; ++i)
        {
            // Even numbers go to the left and odd ones to the right, so houses on one side stand
            // 20 apart. The cars' two lanes run in opposite directions.
            const float side = i % 2 ? 1.0f : -1.0f;
            AddBox("House", {x + side * 20.0f, 5, 10.0f * static_cast<float>(i)}, {15, 10, 9}, 0);

            SceneObject& car =
                AddBox("Car", {x + side * 2.5f, 0.7f, 10.0f * static_cast<float>(i)}, {1.8f, 0.5f, 4}, 0);
            BoxCollider& roof = car.Add<BoxCollider>();
            roof.SetCentre({0, 0.6f, 0});
            roof.SetSize({1.6f, 0.6f, 2});
            car.Add<Rigidbody>().SetMass(1200);
            car.Add<StreetCar>().direction = side;
        }
        for (int i = 0; i < 60; ++i)
        {
            SceneObject& walker = SceneObject::Create("Walker");
            walker.SetPosition({x + (i % 2 ? 9.0f : -9.0f), 0, 5.0f * static_cast<float>(i)});
            CapsuleCollider& shape = walker.Add<CapsuleCollider>();
            // Half the height, which puts the feet at the object's own position.
            shape.SetCentre({0, 0.9f, 0});
            shape.SetHeight(1.8f);
            shape.SetRadius(0.3f);
            // Keeps the walker upright, while it can still turn about the vertical axis.
            walker.Add<Rigidbody>().SetLocks(LockRotationX | LockRotationZ);
            // A different start for each, so that they don't all walk the same way.
            walker.Add<PhysicsWalker>().angle = static_cast<float>(i);
        }
    }
}

// The count is a template argument so that each instance has the plain signature that Benchmark
// takes.
template <int Count>
void StreetSteps(benchmark::State& state)
{
    World world;
    FillStreets(Count);
    // Gives the cars time to settle on their springs first.
    world.Run(1.0f);
    for (auto _ : state)
        world.RunFrame(0.02f);
}

const Benchmark street{"Physics step of a street: 30 cars, 60 walkers", StreetSteps<1>, nullptr,
                       Goal::Microseconds(800)};
const Benchmark tenStreets{"Physics step of 10 streets", StreetSteps<10>, nullptr, Goal::Milliseconds(8)};
}
