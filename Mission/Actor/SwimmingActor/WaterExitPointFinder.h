#pragma once

#include "Engine/Objects/Layers.h"

class SceneObject;

// Looks for a ledge in front of a swimmer.
class WaterExitPointFinder
{
public:
    void Init(const SceneObject& newHumanTransform, LayerMask newMask)
    {
        humanTransform = &newHumanTransform;
        mask = newMask;
    }

    // exitPoint is where the swimmer will stand; left alone when there is no place.
    bool CheckExitOverWater(float waterHeight, Vector3& exitPoint) const;

private:
    const SceneObject* humanTransform = nullptr;
    LayerMask mask;
};
