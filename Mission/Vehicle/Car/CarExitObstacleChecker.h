#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/SceneObject.h"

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
    Door GetDoor(int door) const { return Outside(door == 0 ? driver : passenger); }

    bool DriverExitBlocked() const { return ExitBlocked(driver); }
    bool PassengerExitBlocked() const { return ExitBlocked(passenger); }

    // Behind, before or beside the car; in its middle when all is blocked.
    Vector3 GetFreeAroundExitPoint() const;

private:
    struct Exit
    {
        Ref<SceneObject> sit;
        Ref<SceneObject> open;
        bool isMirrored = false;
    };

    Door Outside(const Exit& exit) const;

    bool ExitBlocked(const Exit& exit) const;
    bool HasObstacle(const Vector3& start, const Vector3& end) const;

    LayerMask obstacleLayers;
    Ref<SceneObject> car;
    Exit driver;
    Exit passenger;
    Vector3 carDimensions;
    float capsuleHeight = 0.5f; // metres between the middles of its round ends
};
