#pragma once

#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Actor/PlayerActor.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

#include <memory>

class BinderoContext;
class ICameraManager;
class CarInfo;
class CarVehicleParent;
class IComplexCarPresenter;
class IDestroyedVehiclesManager;
class IFakeShadowManager;
class IPoolManager;
class IQuestManager;
class ITrafficManager;
class IVehicleManager;
class VehicleStatus;

// A car in the player's hands: what it is, and the body that is simulated.
struct HeldCar
{
    std::shared_ptr<VehicleStatus> status;
    IComplexCarPresenter* body = nullptr;
};

// The player with a car: on the way into it, at its wheel and on the way out. The car goes from one of these modes to
// the next, and each answers for it while it has it.
class CarActor : public PlayerActor, public IPlayerActorWithVehicle, public IHitReceiverManager
{
public:
    CarActor();
    ~CarActor() override;

    // A car is needed.
    void Play() override { throw std::logic_error("The method or operation is not implemented."); }

    bool IsCarIDPlayer(int id) const override { return IsContainsParentId(id); }
    bool IsOnGround() const override { return true; }
    bool TeleportPlayer(const Vector3&, const Quaternion&, bool) override { return false; }
    void PlayerStepOnJumper(const Vector3&) override {}
    void PlayerExplode(const Vector3&, DamageType, float, ForceMode) override {}
    Vector3 GetPlayerVelocity() const override;

    bool IsContainsParentId(int id) const override;
    bool GetChildrensIds(int id, std::vector<int>& ids) const override;
    bool IsContainsChildId(int) const override { return false; }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }

    bool IsVehicleInited() const override { return car.status != nullptr; }
    bool IsVehicleAlive() const override;
    float GetVehicleHP() const override;
    float GetVehicleMaxHP() const override;
    void RepairVehicle(float amount) override;
    void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) override;
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int id, std::string_view effectType) const override;

protected:
    void TakeCar(const HeldCar& newCar);

    // The next mode gets it.
    HeldCar GiveCar();

    // The record is up to date then, and the body back in its pool. Nobody may sit in it any more.
    std::shared_ptr<VehicleStatus> TakeRecord();

    // Back into the streets. Nothing without a car.
    void ReturnCar(IVehicleManager* owner = nullptr);

    bool HasCar() const { return car.body != nullptr; }
    SceneObject& CarRoot() const;
    const CarInfo& Info() const;

    // Once a frame.
    void DrawShadow();

    // Whenever its health may have changed.
    void ShowDamage();
    void HideDamage();

    // A physics step of a car that nobody drives.
    void StandOnBrake(bool holds);

    // The camera follows the car.
    void LookAtCar(bool interpolate);

    // The player's own body again: beside the car, or where it is.
    void DetachPlayer();

    HeldCar car;
    CarVehicleParent* drive = nullptr;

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
