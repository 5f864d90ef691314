#pragma once

#include "Engine/Maths/Vector.h"

#include <span>

class CarInfo;
class IComplexCarPresenter;

// Drives one car along a way, round what stands there.
class CarAutopilotController final
{
public:
    // A speed limit of -1 is none.
    CarAutopilotController(IComplexCarPresenter& presenter, const CarInfo& info, float overrideSpeedLimit);

    // Copied. The car stops where there are none.
    void SetWayPoints(std::span<const Vector3> points);
    void StopMoveClearPath();

    // One physics step, before the car's own.
    void FixedUpdateProcess(bool canDrive, bool isFrozen);

    // Seconds that the car has stood with a way before it.
    float TotalStackedTime() const;

    // Whether the way is over, or was empty.
    bool LastWaypointReached() const;
};
