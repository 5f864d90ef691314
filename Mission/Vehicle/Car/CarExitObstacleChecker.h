#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/SceneObject.h"

#include <optional>

class IVehiclePresenter;

// Whether there is room to get through the doors of a car, and where there is room around it.
class CarExitObstacleChecker
{
public:
    void SetLayerMask(const LayerMask& layers) { obstacleLayers = layers; }
    void SetCarParams(const IVehiclePresenter& presenter, const Vector3& size);

    // Where one stands to get in or out: 0 for the driver's door, 1 for the other. A bicycle has one on each side of
    // its only seat.
    struct Door
    {
        Vector3 position;
        Quaternion rotation;
    };
    Door GetDoor(int door) const;

    bool IsBlocked(int door) const;
    bool HasGround(int door) const;

    // The way in or out: the wanted door, unless only the other one is free or has ground before it. None when both are
    // blocked.
    std::optional<int> ChooseDoor(int wanted) const;

    // Where to go next on foot to get to a door: to a corner of the car as long as the car is in the way.
    Vector3 NextStepTo(int door, const Vector3& from) const;

    // Behind, before or beside the car; in its middle when all is blocked.
    Vector3 GetFreeAroundExitPoint() const;

    // For the middle of somebody who leaves the car towards a place: there, or on this side of what is in the way.
    Vector3 GetPlaceBeforeObstacle(const Vector3& place) const;

private:
    struct Exit
    {
        Ref<SceneObject> sit;
        Ref<SceneObject> open;
        bool isMirrored = false;
    };

    const Exit& ExitOf(int door) const { return door == 0 ? driver : passenger; }
    bool HasGround(const Vector3& place, float depth) const;
    bool HasObstacle(const Vector3& start, const Vector3& end) const;

    LayerMask obstacleLayers;
    Ref<SceneObject> car;
    Exit driver;
    Exit passenger;
    Vector3 carDimensions;
    float front = 0.0f; // metres from the car's origin to its end, as the next
    float rear = 0.0f;
    float capsuleHeight = 0.5f; // metres between the middles of its round ends
};
