#pragma once

#include "Engine/Maths/Shapes.h"

#include <memory>
#include <vector>

class Collider;
class Rigidbody;
class btCollisionObject;
class btCollisionShape;
class btDiscreteDynamicsWorld;

// What the simulation moves as one: a body with its solid colliders, or one collider that stands alone or is a trigger.
struct SimulatedObject
{
    SimulatedObject();
    ~SimulatedObject();

    // Works out which layers its colliders are on and touch. True when that has changed.
    bool FindLayers();

    // Of one that was moved by hand: it then pushes what it meets, and wakes it.
    void SetMoving(bool moving);

    // The collider to which a part of the shape belongs.
    Collider& ColliderAt(int part) const { return *colliders[part > 0 && colliders.size() > 1 ? part : 0]; }

    std::unique_ptr<btCollisionObject> object;
    std::unique_ptr<btCollisionShape> ownShape; // of a body, when the collider's one doesn't do
    Rigidbody* body = nullptr;                  // a trigger's one too
    std::vector<Collider*> colliders;           // in the order of the shape's parts
    uint32_t layers = 0;
    uint32_t collidingLayers = 0;
    bool isTrigger = false;
    bool isSinking = false; // was in something at the start of the step
    int heldSteps = 0;      // in which the body could hardly move, one after the other

    // For those without a body of their own.
    bool isCarried = false; // was ever moved by hand
    bool isMoving = false;  // was moved by hand in this step or the one before
    bool hasMoved = false;  // since the last step
};

// The physics library with our rules for who touches whom and how.
class Simulation
{
public:
    Simulation();
    ~Simulation();

    btDiscreteDynamicsWorld& World() const;

    void Insert(SimulatedObject& object) const;
    void TakeOut(SimulatedObject& object) const;

    // After its pose was changed from outside.
    void Moved(SimulatedObject& object) const;

    // They rest on it, perhaps, and must see whether they still do.
    void WakeBodiesAround(const SimulatedObject& object) const;

    // False for what is no number, and for what is farther away than anything sane.
    static bool IsPlace(const Vector3& position, const Quaternion& rotation);

    void Step(float seconds);

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};
