/*
 * Declares the player's mode at the controls of an aircraft. The steps of a trip are private
 * overrides, so they are reached through FlyingActor, and each works on the flight model of the
 * vehicle held at that time.
 */
#pragma once

#include "Mission/Vehicle/Aircraft/IAircraftPlayerActor.h"
#include "Mission/Vehicle/FlyingActor.h"

class AircraftVehicleParent;
class IAircraftView;

// The aircraft needs a runway, and flies where its nose points.
class AircraftPlayerActor final : public FlyingActor, public IAircraftPlayerActor
{
public:
    void SetupDefaultActor() override { FlyingActor::SetupDefaultActor(); }
    bool IsOnGround() const override;
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;

private:
    void OnTaken() override;
    void Fly(const Sticks& sticks) override;
    void ProcessTrip() override;
    void StopSounds() override;
    void UpdateStatsValues() override;
    GameStatisticsType TravelType() const override;

    // Throws the player out.
    void DestroyVehicle() override;

    // Looked up at each call and not stored, so it can't outlive a change of vehicle. Null without
    // a vehicle or a model.
    AircraftVehicleParent* FlightModel() const;

    Inject<IAircraftView> aircraftView;

    int soundID = -1; // -1 for none
};
