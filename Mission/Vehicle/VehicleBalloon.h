#pragma once

#include "Engine/Maths/Vector.h"

class IAerostatManager;
class IAerostatMover;
class IPhysicsVehiclePresenter;
class VehicleStatus;

// The balloon that a vehicle hangs from. It belongs to the vehicle's record, and goes with it from owner to owner.
namespace VehicleBalloon
{
// Not what has one already, nor what is too heavy.
bool CanLift(const VehicleStatus& status);

// Ties a new one to a place on the body. There must be none yet.
void Attach(VehicleStatus& status, const IPhysicsVehiclePresenter& body, const Vector3& worldPoint,
            IAerostatManager& aerostatManager, IAerostatMover& owner);

// For an owner who has just made a new body.
void AttachAgain(VehicleStatus& status, const IPhysicsVehiclePresenter& body, IAerostatManager& aerostatManager,
                 IAerostatMover& owner);

// Nothing when there is none. Whoever drops a record does this first.
void Burst(VehicleStatus& status, IAerostatManager& aerostatManager);
}
