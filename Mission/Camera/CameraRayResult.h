#pragma once

#include "Engine/Physics/Physics.h"

struct CameraRayResult
{
    bool gotObject = false;
    float time = 0.0f; // game time since the scene was loaded
    RaycastHit raycastHit;
    int hittedId = -1; // of the entity that was hit, -1 for none
};
