#pragma once

#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Vehicle/FlyingActor.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPlayerActor.h"

class HelicopterVehicleParent;
class IAirView;

// The helicopter hangs in the air by itself, and turns with the camera.
class HelicopterPlayerActor final : public FlyingActor, public IHelicopterPlayerActor, public IExplodableManager
{
public:
    void SetupDefaultActor() override { FlyingActor::SetupDefaultActor(); }
    bool IsOnGround() const override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;

private:
    void OnTaken() override;
    void Fly(const Sticks& sticks) override;
    void ProcessTrip() override;
    void StopSounds() override;
    void UpdateStatsValues() override;
    GameStatisticsType TravelType() const override;

    HelicopterVehicleParent* FlightModel() const;
    void ToggleShootButtons(bool areUsable);

    Inject<IAirView> helicopterView;
};
