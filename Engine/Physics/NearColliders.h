#pragma once

#include "Engine/Physics/Physics.h"

#include <vector>

// For several short rays in one place, such as those of a car's wheels: what is there is looked up once. Good as long
// as nothing moves.
class NearColliders
{
public:
    NearColliders() { colliders.reserve(UsualNumber); }

    void Find(const Bounds& box, LayerMask layers, Triggers triggers);

    // As Physics::Raycast, for a ray within the box.
    bool Raycast(const Vector3& origin, Vector3 direction, float length, RaycastHit& nearest) const;

private:
    static constexpr size_t UsualNumber = 16; // more are rare, and ask for memory

    std::vector<Collider*> colliders;
};
