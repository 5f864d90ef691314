#pragma once

#include "Engine/Maths/Vector.h"

#include <span>

class Collider;
class Rigidbody;
class SceneObject;

struct ContactPoint
{
    Vector3 point;
    Vector3 normal; // from the other towards the receiver: up for one who stands on the ground
    Collider* ownCollider;
    Collider* otherCollider;
};

// What a component is told when something solid begins to touch its object. Valid during the call only.
struct Collision
{
    Collider* collider;       // the other's
    Rigidbody* body;          // the other's, or none
    Vector3 relativeVelocity; // the other's minus the own, before the hit: along the normal when they close in
    Vector3 impulse;          // newton seconds between the two in this step, towards the receiver
    std::span<const ContactPoint> contacts; // at least one

    // The topmost object above the other collider.
    SceneObject& OtherRoot() const;
};
