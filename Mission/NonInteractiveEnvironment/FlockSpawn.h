#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/SectorManager/SectorHelper.h"

NAMED_ENUM(FlockPrototype, Bird = 0, Fish = 1)

// Part of the air or the water through which a flock comes, in the space of an object.
struct FlockAnchor
{
    Bounds limitBound;
    Ref<SceneObject> limitAnchor;

    Vector3 GetWorldCenter() const { return limitAnchor->ToWorldPoint(limitBound.centre); }
    bool InBounds(const Vector3& position) const { return limitBound.Contains(limitAnchor->ToLocalPoint(position)); }

    void Describe(Fields& fields) { fields("LimitBound", limitBound)("LimitAnchor", limitAnchor); }
};

// Where a flock rests until somebody comes near, and the ways that it takes then.
class FlockSpawn final : public Component
{
public:
    FlockPrototype Prototype() const { return flockPrototype; }

    // Whether somebody there scares the flock.
    bool InScareBound(const Vector3& position) const { return scareBound.Contains(Object().ToLocalPoint(position)); }
    Vector3 SpawnWorldCenter() const { return Object().ToWorldPoint(scareBound.centre); }

    // A place for each animal.
    const std::vector<Ref<SceneObject>>& SpawnPositions() const { return spawnPositions; }
    const std::vector<FlockAnchor>& Anchors() const { return anchors; }

    // Whether a flock may appear here while the camera looks.
    bool SpawnsInFrustrum() const { return spawnInFrustrum; }

    bool Occupied = false; // by a flock

    void Describe(Fields& fields) override
    {
        fields("flockPrototype", flockPrototype)("scareBound", scareBound)("spawnPositions", spawnPositions);
        fields("anchors", anchors)("spawnInFrustrum", spawnInFrustrum);
    }

private:
    FlockPrototype flockPrototype = FlockPrototype::Bird;
    Bounds scareBound; // in the space of its object
    std::vector<Ref<SceneObject>> spawnPositions;
    std::vector<FlockAnchor> anchors;
    bool spawnInFrustrum = false;
};

class SpawnFlockHelper final : public SectorHelper<FlockSpawn>
{
};
