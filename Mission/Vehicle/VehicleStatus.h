#pragma once

#include "Common/VehicleColors/VehiclePalette.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/Vehicle/VehicleSit.h"
#include "Mission/Vehicle/Weapon/Turret.h"

#include <array>
#include <limits>
#include <memory>
#include <vector>

class AerostatController;
class BinderoContext;
class IVehiclePresenter;
class NPCStatus;
class SceneObject;
class VehicleInfo;
struct RoadPoint;

// One vehicle, whoever holds it: all that stays when it changes hands. Its body is made anew from this each time.
class VehicleStatus
{
public:
    virtual ~VehicleStatus() = default;

    // Gives a body from the pool its model, and restores the data to it.
    void SetUpView(BinderoContext& context, IVehiclePresenter& view, const SceneObject& model) const;

    // From and to a body of the same model.
    virtual void SaveData(const IVehiclePresenter& view);
    virtual void RestoreData(IVehiclePresenter& view) const;

    // 0..1
    float FreezeAmount() const { return freezeAmount; }
    void SetFreezeAmount(float amount) { freezeAmount = Clamp01(amount); }

    // Whether that was too much for it. An invulnerable one loses nothing.
    bool TakeDamage(float damage);
    bool CanBear(float damage) const;

    // The same, by itself: even an invulnerable one breaks down one day.
    bool Wear(float damage);

    // Of its crew; the player isn't one of them.
    bool HasLivingDriver() const;

    // An AI driver can do nothing with fewer wheels on the ground.
    int MinWheelsToDrive() const;

    int vehicleID = 0; // for life
    const VehicleInfo* info = nullptr;
    VehiclePalette currentVehiclePalette;
    float currentHealth = 0.0f; // up to the entry's defaultHealth
    bool isDead = false;
    double deadTime = 0.0; // game seconds

    // By seat, the driver first; empty when nobody ever sat in it.
    std::vector<std::shared_ptr<NPCStatus>> npcStatus;

    std::shared_ptr<AerostatController> aerostatController; // of the balloon that it hangs on
    bool removableInactiveSector = true;                    // may go when the player is far; quests forbid it
    bool isTelekinesisActive = false;
    double playerLeftTime = std::numeric_limits<double>::lowest(); // game seconds, when he last got out of it

    // Sounds that play, -1 for none.
    int specificProcessSoundID = -1;
    int engineSoundID = -1;

    // For AI drivers
    float overrideSpeedLimit = -1.0f;                       // metres a second, -1 for none
    const RoadPoint* roadPointForReturnToTraffic = nullptr; // none for the nearest
    double dragStopTime = 0.0;                              // game seconds; no driving before

    // Saved
    Vector3 lastWorldPosition;
    Quaternion lastWorldRotation;
    Vector3 lastVelocity;
    Vector3 lastAngularVelocity;
    std::array<float, 2> doorsRotation{};
    std::array<VehicleSit::DoorState, 2> doorStates{VehicleSit::DoorState::CLOSE, VehicleSit::DoorState::CLOSE};
    std::vector<Turret::TurretPosition> mainGunsPositions;
    std::vector<Turret::TurretPosition> secondGunsPositions;
    bool gunsWasSaved = false;

private:
    float freezeAmount = 0.0f;
};
