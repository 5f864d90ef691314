#pragma once

#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Vehicle/Car/CarPlayerActor/CarSounds.h"
#include "Mission/Vehicle/HumanoidInVehicleIKController.h"
#include "Mission/Vehicle/SpecialVehicleActor.h"
#include "Mission/Vehicle/Tank/TankPlayerActor/ITankPlayerActor.h"

class ICanvasManager;
class IGetOutFromCarPlayerActor;
class IGpsManager;
class IPreferenceManager;
class IRadioManager;
class ITankView;
struct PauseEventParametrs;
struct PlayerShootEventParametrs;

// The stick says where the tank should go, seen from the camera or from the driver's seat, as the player prefers. It
// turns there by itself, or backs up when that lies behind it.
class TankPlayerActor final : public SpecialVehicleActor,
                              public ITankPlayerActor,
                              public IExplodableManager,
                              public IPostResolved
{
public:
    TankPlayerActor();
    ~TankPlayerActor() override;

    void PostResolved() override;

    void TakeOver(const PlayersVehicle& tank) override { Board(tank); }
    void SetupDefaultActor() override;
    void ProcessFixedUpdate() override;
    bool IsOnGround() const override;
    void PlayerStepOnJumper(const Vector3& force) override;

    // Crushes other vehicles.
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;

    // Pushes it, no more.
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;

private:
    void OnTaken() override;
    void ProcessTrip() override;
    void OnStop() override;
    void StopSounds() override { sounds.Stop(*soundManager); }
    void UpdateStatsValues() override;

    void ReadPreference();
    void OnPlayOn(const PauseEventParametrs&) { ReadPreference(); }
    void OnPlayerShoot(const PlayerShootEventParametrs& shot);
    void Drive();

    InjectAll<IVehicleManager> vehicleManagers;
    Inject<ITankView> tankView;
    Inject<IGetOutFromCarPlayerActor> getOutFromCarPlayerActor;
    Inject<IRadioManager> radioManager;
    Inject<IGpsManager> gpsManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;

    HumanoidInVehicleIKController vehicleIkController; // for the way out
    CarSounds sounds;
    bool isSteeredFromCamera = true;

    float speedLimit = 0.0f;    // km/h; no throttle beyond
    float throttleLimit = 1.0f; // 0..1
};
