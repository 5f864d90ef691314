/*
 * Attaches balloons to the vehicles held and bursts them again, with the balloon kept in the
 * status of its vehicle. Calls for an ID that isn't held do nothing.
 */
#include "Mission/Vehicle/BalloonVehicleHolder.h"

#include "Mission/Vehicle/VehicleBalloon.h"

AerostatController* BalloonVehicleHolder::BalloonOf(int id) const
{
    const HeldVehicle* vehicle = FindVehicle(id);
    return vehicle ? vehicle->status->aerostatController.get() : nullptr;
}

void BalloonVehicleHolder::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    const HeldVehicle* vehicle = FindVehicle(targetID);
    // A vehicle that can't be lifted in its present state gets no balloon, and the call is
    // dropped.
    if (vehicle && VehicleBalloon::CanLift(*vehicle->status))
        VehicleBalloon::Attach(*vehicle->status, *vehicle->view, worldAttachPoint, *aerostatManager, *this);
}

void BalloonVehicleHolder::BlowBallon(int attachedObjectId)
{
    if (const HeldVehicle* vehicle = FindVehicle(attachedObjectId))
        VehicleBalloon::Burst(*vehicle->status, *aerostatManager);
}

bool BalloonVehicleHolder::ForcedRemoveObjectByID(int id)
{
    // Comes before the removal, as the balloon is found through the held vehicle. The qualified
    // name calls this version even if a derived class overrides BlowBallon.
    BalloonVehicleHolder::BlowBallon(id);
    return VehicleHolder::ForcedRemoveObjectByID(id);
}

void BalloonVehicleHolder::BeforeWreck(HeldVehicle& vehicle)
{
    VehicleBalloon::Burst(*vehicle.status, *aerostatManager);
}
