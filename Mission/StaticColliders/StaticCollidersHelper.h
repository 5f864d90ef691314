#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Physics/Collider.h"

#include <unordered_set>
#include <vector>

// On a root object of a location: what is built so firmly that one can climb it.
class StaticCollidersHelper final : public Component
{
public:
    struct SectorColliders
    {
        SectorColliders(int sector, Collider& first) : sector(sector), colliders{&first} {}

        int sector;
        std::vector<Ref<Collider>> colliders;
    };

    bool IsStaticCollider(const Collider& collider) const;

    void Describe(Fields& fields) override;

private:
    // Set by designers: all colliders on and below these objects count, but for those of bodies.
    std::vector<Ref<SceneObject>> colliders;

    mutable std::unordered_set<const Collider*> hashColliders; // found with the first question
};
