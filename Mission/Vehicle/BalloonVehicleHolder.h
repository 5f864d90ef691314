/*
 * Adds balloons to a holder of vehicles. A balloon comes through AttachAerostat and must not
 * outlast its vehicle here, so both a forced removal and the step before a wreck burst it.
 */
#pragma once

#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/Vehicle/VehicleHolder.h"

// Holds vehicles that balloons can lift.
class BalloonVehicleHolder : public VehicleHolder, public IAerostatAttacherManager, public AerostatMover
{
public:
    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    float GetBallonHeight() const override { return AerostatHeights::CarHeight; }

    bool ForcedRemoveObjectByID(int id) override;

protected:
    // Null when the vehicle isn't held, and also when it has no balloon.
    AerostatController* BalloonOf(int id) const override;
    void BeforeWreck(HeldVehicle& vehicle) override;

    Inject<IAerostatManager> aerostatManager;
};
