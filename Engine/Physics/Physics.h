#pragma once

#include "Engine/Objects/Layers.h"
#include "Engine/Physics/QueryShape.h"

#include <span>

class Collider;
class Rigidbody;

struct RaycastHit
{
    Vector3 point;
    Vector3 normal;
    float distance = 0.0f;
    Collider* collider = nullptr;

    // The body that was hit, or none.
    Rigidbody* Body() const;
};

enum class Triggers
{
    Ignored,
    Included
};

// Questions to the world of colliders. They see every change made before them, in the same callback too.
// A ray or sweep does not find what it starts in. Without a direction nothing is found. Where a buffer is filled, the
// order is stable but not sorted, and what has no room is left out; the answer is how many there are in it.
namespace Physics
{
bool Raycast(const Vector3& origin, const Vector3& direction, float length, RaycastHit& nearest,
             LayerMask layers = Layers::All, Triggers triggers = Triggers::Included);
bool Raycast(const Vector3& origin, const Vector3& direction, float length, LayerMask layers = Layers::All,
             Triggers triggers = Triggers::Included);
int RaycastAll(const Vector3& origin, const Vector3& direction, float length, std::span<RaycastHit> hits,
               LayerMask layers = Layers::All, Triggers triggers = Triggers::Included);

// What lies between two points.
bool Linecast(const Vector3& from, const Vector3& to, RaycastHit& nearest, LayerMask layers = Layers::All,
              Triggers triggers = Triggers::Included);

bool Sweep(const QueryShape& shape, const Vector3& direction, float length, RaycastHit& nearest,
           LayerMask layers = Layers::All, Triggers triggers = Triggers::Included);
int SweepAll(const QueryShape& shape, const Vector3& direction, float length, std::span<RaycastHit> hits,
             LayerMask layers = Layers::All, Triggers triggers = Triggers::Included);

bool IsTouching(const QueryShape& shape, LayerMask layers = Layers::All, Triggers triggers = Triggers::Included);
int Overlap(const QueryShape& shape, std::span<Collider*> colliders, LayerMask layers = Layers::All,
            Triggers triggers = Triggers::Included);

// What bodies on a layer bump into; in Content/Physics.json.
LayerMask LayersTouchedBy(int layer);

// Metres a second squared; in Content/Physics.json.
const Vector3& Gravity();
}
