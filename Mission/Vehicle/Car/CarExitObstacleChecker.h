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

    bool DriverExitBlocked() const { return ExitBlocked(driver); }
    bool PassengerExitBlocked() const { return ExitBlocked(passenger); }

    // Behind, before or beside the car; in its middle when all is blocked.
    Vector3 GetFreeAroundExitPoint() const;

private:
    struct Exit
    {
        Ref<SceneObject> sit;
        Ref<SceneObject> open;
    };

    bool ExitBlocked(const Exit& exit) const;
    bool HasObstacle(const Vector3& start, const Vector3& end) const;

    LayerMask obstacleLayers;
    Ref<SceneObject> car;
    Exit driver;
    Exit passenger;
    Vector3 carDimensions;
    float capsuleHeight = 0.5f; // metres between the middles of its round ends
};
