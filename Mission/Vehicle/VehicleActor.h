#pragma once

#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Actor/PlayerActor.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

#include <memory>
#include <span>
#include <string_view>

class BinderoContext;
class CarExitObstacleChecker;
class Collider;
class ICameraManager;
class CarVehicleParent;
class IDestroyedVehiclesManager;
class IFakeShadowManager;
class IPhysicsVehiclePresenter;
class IPoolManager;
class IQuestManager;
class ITrafficManager;
class IVehicleManager;
class VehicleInfo;
class VehiclePart;
class VehicleSit;
class VehicleStatus;

// A vehicle in the player's hands: what it is, and the body that is simulated.
struct PlayersVehicle
{
    std::shared_ptr<VehicleStatus> status;
    IPhysicsVehiclePresenter* body = nullptr;
};

// The player with a vehicle: on the way into it, at its controls and on the way out. It goes from one of these modes to
// the next, and each answers for it while it has it.
class VehicleActor : public PlayerActor, public IPlayerActorWithVehicle, public IHitReceiverManager
{
public:
    VehicleActor();
    ~VehicleActor() override;

    // A vehicle is needed.
    void Play() override { throw std::logic_error("The method or operation is not implemented."); }

    bool IsCarIDPlayer(int id) const override { return IsContainsParentId(id); }
    bool IsOnGround() const override { return true; }
    bool TeleportPlayer(const Vector3&, const Quaternion&, bool) override { return false; }
    void PlayerStepOnJumper(const Vector3&) override {}
    void PlayerExplode(const Vector3&, DamageType, float, ForceMode) override {}
    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    Vector3 GetPlayerVelocity() const override;

    bool IsContainsParentId(int id) const override;
    bool IsContainsChildId(int) const override { return false; }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }

    bool IsVehicleInited() const override { return vehicle.status != nullptr; }
    bool IsVehicleAlive() const override;
    float GetVehicleHP() const override;
    float GetVehicleMaxHP() const override;
    void RepairVehicle(float amount) override;
    bool CanUseOwnWeapons() const override { return true; }
    void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) override;
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int id, std::string_view effectType) const override;

protected:
    // One that is simulated fully, from its record.
    PlayersVehicle MakeBody(std::shared_ptr<VehicleStatus> status, const SceneObject& presenter);
    void TakeVehicle(const PlayersVehicle& newVehicle);

    // The next mode gets it.
    PlayersVehicle GiveVehicle();

    // The record is up to date then, and the body back in its pool. Nobody may sit in it any more.
    std::shared_ptr<VehicleStatus> TakeRecord();

    // To its owner, by default the one of all its like. Nothing without a vehicle.
    void ReturnVehicle(IVehicleManager* owner = nullptr);

    bool HasVehicle() const { return vehicle.body != nullptr; }
    SceneObject& VehicleRoot() const;

    // As many in a frame as there is time for, so that a way in or out takes no longer when frames are long.
    template <class State, class Step>
    static void TakeSteps(const State& state, const Step& takeStep)
    {
        State before;
        do
        {
            before = state;
            takeStep();
        } while (state != before && state != State::Inactive);
    }

    // 0 for the driver's. The last one, when there are fewer.
    VehicleSit& Seat(int index) const;
    const VehicleInfo& Info() const;

    // Once a frame.
    void DrawShadow();

    // Whenever its health may have changed.
    void ShowDamage();
    void HideDamage();

    // A physics step of a car that nobody drives.
    void StandOnBrake(bool holds);

    // The camera follows the vehicle.
    void LookAtVehicle(std::string_view cameraMode, bool interpolate);

    // Nothing moves the player's body any more but the vehicle.
    void HoldPlayer(std::span<Collider* const> colliders);

    // Between beside a door, at 0, and the driver's seat, at 1. By the passenger's door he slides over.
    Vector3 OnTheWayToWheel(int door, const Vector3& beside, float way) const;

    // In the driver's seat.
    void SeatPlayer();

    // The player's own body again: beside the vehicle, or where it is.
    void DetachPlayer();

    // Of the player, who falls from there.
    Vector3 GetHips() const;
    void PutHips(const Vector3& place);

    // For who dies in a door: in a cabin the loose body would lie hidden from the camera.
    void PutHipsOutside(const CarExitObstacleChecker& doors, int door);

    float legLenght = 0.5f; // metres, how high the seat of the animations is; set by designers

    PlayersVehicle vehicle;
    CarVehicleParent* drive = nullptr; // none of what has no wheels

    Inject<BinderoContext> context;
    Inject<IPoolManager> poolManager;
    Inject<ICameraManager> cameraManager;
    Inject<ITrafficManager> trafficManager;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<IQuestManager> questManager;

private:
    ParentedVFXParameters damageEffect;
};
