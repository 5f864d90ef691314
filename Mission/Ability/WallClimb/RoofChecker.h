#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"

#include <array>

class SceneObject;

// Whether somebody who climbs a wall can stand on what lies above it.
class RoofChecker
{
public:
    // The way there: up over the edge, then onto the roof.
    using ExitPoints = std::array<Vector3, 2>;

    void Init(SceneObject& transform, LayerMask layers);
    bool CheckExitOnRoof(ExitPoints& exitPoints) const;

private:
    // A ball that is moved through the world.
    bool IsHit(const Vector3& from, const Vector3& direction, float length) const;

    SceneObject* humanTransform = nullptr;
    LayerMask mask;
};
