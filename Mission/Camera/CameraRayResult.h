#pragma once

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"

struct CameraRayResult
{
    bool gotObject = false;
    float time = 0.0f;            // game time since the scene was loaded
    Ref<Collider> objectCollider; // that was hit; the hit's own is valid during the call only
    RaycastHit raycastHit;
    int hittedId = -1; // of the entity that was hit, -1 for none

    bool operator==(const CameraRayResult& other) const
    {
        const RaycastHit &hit = raycastHit, &otherHit = other.raycastHit;
        return gotObject == other.gotObject && time == other.time && objectCollider == other.objectCollider &&
               hittedId == other.hittedId && hit.point == otherHit.point && hit.normal == otherHit.normal &&
               hit.distance == otherHit.distance && hit.collider == otherHit.collider;
    }
};
