/*
 * Keeps the player's car while one of the car modes has it, and answers for its health, damage and
 * status effects. A car comes in through TakeCar and leaves through GiveCar as a whole, or through
 * TakeRecord as a record without a body. ReturnCar builds on the latter and hands the record to a
 * manager. The status, the body, the drive and the damage effect belong together, so a change of
 * car has to go through these methods.
 */
#include "Mission/Vehicle/Car/CarActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/Tank/TankStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

// Marks damageEffect as showing nothing. HideDamage tests for it and sets it again after stopping
// an effect.
constexpr const char* NoEffect = "None";

CarActor::CarActor() = default;
CarActor::~CarActor() = default;

// The car changes hands

void CarActor::TakeCar(const HeldCar& newCar)
{
    // The car has to be set first, since the drive comes from its body and ShowDamage reads both
    // its parts.
    car = newCar;
    drive = car.body->GetCarVehicle();
    ShowDamage();
}

HeldCar CarActor::GiveCar()
{
    // The effect belongs to this mode, not to the car. It has to stop while the car is still here,
    // and the next mode starts its own in TakeCar.
    HideDamage();
    drive = nullptr;
    // Leaves an empty car behind, so that HasCar is false from here on and two modes never answer
    // for the same car.
    return std::exchange(car, {});
}

std::shared_ptr<VehicleStatus> CarActor::TakeRecord()
{
    // The mode lets go first, and the local copy keeps status and body at hand for the steps
    // below.
    const HeldCar given = GiveCar();
    // Has to come before the return to the pool, as the record is read from the body.
    given.status->SaveData(*given.body);
    poolManager->ReturnToPool(&given.body->GetRootGameObject());
    return given.status;
}

void CarActor::ReturnCar(IVehicleManager* owner)
{
    if (!HasCar())
        return;
    const std::shared_ptr<VehicleStatus> status = TakeRecord();
    // A tank without a named owner goes to the manager of special vehicles. If that isn't found,
    // the owner stays null and the tank goes to the traffic like any other car.
    if (!owner && dynamic_cast<TankStatus*>(status.get()))
        owner = context->FindBean<ISpecialVehicleManager>();
    (owner ? *owner : *trafficManager).AddVehicleControl(status);
}

SceneObject& CarActor::CarRoot() const
{
    return car.body->GetRootGameObject();
}

const CarInfo& CarActor::Info() const
{
    // Needs a car. The reference cast throws std::bad_cast if the data isn't that of a car.
    return dynamic_cast<const CarInfo&>(*car.status->info);
}

// What it shows and does

void CarActor::DrawShadow()
{
    if (HasCar())
        fakeShadowManager->DrawShadow(car.status->vehicleID, FakeShadowRuntimeData(CarRoot()),
                                      car.body->GetFakeShadowSettings());
}

void CarActor::ShowDamage()
{
    if (HasCar())
        VehicleUtils::ProcessDamageEffect(*car.status, damageEffect, *vfxManager, car.body->GetDamageParticlePoint());
}

void CarActor::HideDamage()
{
    // Nothing is running, so there is nothing to stop. This makes repeated calls harmless, as in
    // GiveCar for a car without damage.
    if (damageEffect.Type() == NoEffect)
        return;
    vfxManager->StopEffect(damageEffect);
    damageEffect.Set(NoEffect);
}

void CarActor::StandOnBrake(bool holds)
{
    if (!drive)
        return;
    // When it isn't to be held, the last acceleration setting stays, and only the steering is
    // straightened before the step.
    if (holds)
        drive->SetAccel(0.0f, true);
    drive->SetSteer(0.0f);
    drive->FixedUpdateProcess();
}

void CarActor::LookAtCar(bool interpolate)
{
    const Vector3& size = Info().vehicleDimensions;
    cameraManager->SetFollowTarget(&CarRoot(), false);
    cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, Info().GetName(), interpolate);
    // The bounds are raised by half the height, since their centre lies above the car's origin: a
    // height of 1.5 gives 0.75.
    cameraManager->SetFollowTargetBounds(Vector3::Up * (size.y * 0.5f), size);
}

void CarActor::DetachPlayer()
{
    // Must happen before the body goes back to its pool, or the player's transform would go along
    // as its child.
    playerManager->GetPlayerTransform().SetParent(nullptr);
}

// Answers

Vector3 CarActor::GetPlayerVelocity() const
{
    return HasCar() ? car.body->GetRigidBody().Velocity() : Vector3::Zero;
}

bool CarActor::IsContainsParentId(int id) const
{
    // False without a car, so the methods that ask this first may then use the status and the
    // body.
    return HasCar() && car.status->vehicleID == id;
}

bool CarActor::GetChildrensIds(int, std::vector<int>& ids) const
{
    // Emptied even though there are no children, so that the caller doesn't read old entries.
    ids.clear();
    return false;
}

bool CarActor::IsVehicleAlive() const
{
    // Without a car this is false as well, so it can't tell a lost car from a wrecked one.
    // IsVehicleInited can.
    return car.status && !car.status->isDead;
}

float CarActor::GetVehicleHP() const
{
    return car.status ? car.status->currentHealth : 0.0f;
}

float CarActor::GetVehicleMaxHP() const
{
    return car.status ? static_cast<float>(car.status->info->defaultHealth) : 0.0f;
}

void CarActor::RepairVehicle(float amount)
{
    if (!car.status)
        return;
    // Kept between 0 and the full health: 80 + 50 with a maximum of 100 gives 100. A negative
    // amount lowers the health, though isDead isn't touched here.
    car.status->currentHealth = std::clamp(car.status->currentHealth + amount, 0.0f, GetVehicleMaxHP());
    // The effect depends on the health, so it is brought up to date at once.
    ShowDamage();
}

void CarActor::SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector)
{
    // A call for another car is ignored, as the player may have changed cars meanwhile.
    if (car.status && car.status->vehicleID == idCar)
        car.status->removableInactiveSector = removableInactiveSector;
}

void CarActor::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (IsContainsParentId(stuff.targetID))
        VehicleStatusEffects::Update(stuff, *car.body, *car.status, *vfxManager);
}

void CarActor::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (IsContainsParentId(stuff.targetID))
        VehicleStatusEffects::Remove(stuff, *car.body, *car.status, *vfxManager);
}

bool CarActor::IsIgnoreStatusEffect(int id, std::string_view effectType) const
{
    // A car that isn't held counts as ignoring every effect. The order matters, since the status
    // may be null when the ID doesn't match.
    return !IsContainsParentId(id) || car.status->info->IgnoreStatusEffect(effectType);
}
