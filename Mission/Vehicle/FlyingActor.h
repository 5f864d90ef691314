#pragma once

#include "Global/GameStatistics/GameStatisticsType.h"
#include "Mission/Vehicle/Car/CarExitObstacleChecker.h"
#include "Mission/Vehicle/SpecialVehicleActor.h"

// What flying a helicopter and an aircraft have in common. One can jump out at any height.
class FlyingActor : public SpecialVehicleActor, public IPostResolved
{
public:
    void PostResolved() override { exitObstacleChecker.SetLayerMask(exitObstacleLayers); }
    void Describe(Fields& fields) override;

    void SetupDefaultActor() override;
    void ProcessFixedUpdate() override;

    // Without what the player's skill adds.
    float GetVehicleHP() const override { return VehicleActor::GetVehicleHP(); }
    float GetVehicleMaxHP() const override { return VehicleActor::GetVehicleMaxHP(); }

protected:
    // -1..1, as the player holds them.
    struct Sticks
    {
        float aside = 0.0f;
        float ahead = 0.0f;
        float up = 0.0f;
    };

    void OnTaken() override;

    // A physics step.
    virtual void Fly(const Sticks& sticks) = 0;

    // What is flown, in the statistics.
    virtual GameStatisticsType TravelType() const = 0;

    // So low that the engine drowns.
    bool IsInWater() const;

    void PutPlayerOutside();

private:
    void OnVerticalInput(float value) { up = value; }

    LayerMask exitObstacleLayers; // set by designers
    CarExitObstacleChecker exitObstacleChecker;
    float up = 0.0f;
};
