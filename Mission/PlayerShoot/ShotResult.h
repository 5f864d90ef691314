#pragma once

#include "Engine/Maths/Vector.h"

class Hittable;

// Where a shot's ray ended.
struct ShotResult
{
    Hittable* shootedHittable = nullptr; // the part that was hit, if it is one
    int shootedHittableID = -1;          // of the entity that was hit, -1 for none
    Vector3 hitPosition;
    Vector3 shootDirection; // as long as the ray
    Vector3 surfaceNormal;
    float rayLength = 0.0f; // metres
    bool missed = false;
};
