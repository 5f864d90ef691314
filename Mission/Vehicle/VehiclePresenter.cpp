/*
 * Dresses a pooled presenter in a model for the time it serves one vehicle, and speaks for that
 * model to the rest of the mission. Setup borrows the model, clears the traces of its last use and
 * has its contacts sent here; PhysicsStep then moves doors and beacon lights, and contacts go on
 * to the dialer under the vehicle's id. DeInit lets go of everything and must run before the next
 * Init. While there is no model, questions about its parts get empty answers.
 */
#include "Mission/Vehicle/VehiclePresenter.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Time/Time.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/BeaconLights.h"
#include "Mission/Vehicle/VehicleModelHelper.h"
#include "Mission/Vehicle/VehicleSource.h"

void VehiclePresenter::Describe(Fields& fields)
{
    Required(fields)("source", source);
}

void VehiclePresenter::Init()
{
    // Setup overwrites the pointer, so a model still held here would never get back to its pool.
    if (vehicleModelInstance)
        throw std::logic_error("Presenter not clear after get from pool");
}

void VehiclePresenter::DeInit()
{
    // Also covers a presenter that was never set up, which has no pool manager yet, and a second
    // call in a row.
    if (!vehicleModelInstance)
        return;
    // The model is cut loose before it goes: routers that still pointed here would report the
    // contacts of its next use to this presenter. The lights are reached through the model, so the
    // pointer is cleared last.
    ResetBeaconLights();
    vehicleModelInstance->SetupGuns(nullptr);
    vehicleModelInstance->RouteCollisionsTo(nullptr);
    poolManager->ReturnToPool(vehicleModelInstance);
    vehicleModelInstance = nullptr;
}

void VehiclePresenter::Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float,
                             int newId, float freezeAmount)
{
    id = newId;
    source->Init(id, Object());
    // Asked for only at the first Setup; a presenter used again keeps these managers, whatever
    // context it is given.
    if (!poolManager)
    {
        poolManager = &context.GetBean<IPoolManager>();
        universalDialer = &context.GetBean<IUniversalDialer>();
    }

    SceneObject& modelObject = poolManager->GetFromPool(model);
    modelObject.SetParent(&Object(), false);
    // A model from the pool may bring any pose with it; this puts it right on the presenter.
    modelObject.SetLocalPose({}, {});
    vehicleModelInstance = modelObject.Get<VehicleModelHelper>();
    if (!vehicleModelInstance)
        throw std::invalid_argument("Presenter not compatible for this VehicleModel");

    vehicleModelInstance->ApplyColorToModel(palette);
    vehicleModelInstance->SetFreezeAmount(freezeAmount);
    source->SetCollider(vehicleModelInstance->sourceSize, vehicleModelInstance->sourceOffset);
    vehicleModelInstance->RouteCollisionsTo(this);
    // The filter takes plain pointers. They belong to this copy of the model, so the list is made
    // anew at each Setup.
    std::vector<Collider*> ignored;
    for (const Ref<Collider>& collider : vehicleModelInstance->ignoreCollisionEnterColliders)
        ignored.push_back(collider.Get());
    collisionEnterFilter.SetIgnoreColliders(ignored);

    // Guns and seats keep their state in the pool, so without these resets a model could appear
    // with turned turrets or open doors.
    vehicleModelInstance->ResetGuns();
    vehicleModelInstance->SetupGuns(Body());
    for (VehicleSit& seat : vehicleModelInstance->Seats())
    {
        seat.ToggleDamageCollider(false);
        seat.SetCurrentDoorState(VehicleSit::DoorState::CLOSE);
    }
    ResetBeaconLights();
}

// Runs at both ends of a model's service, so that no beacon stays lit in the pool or on a new
// vehicle.
void VehiclePresenter::ResetBeaconLights()
{
    if (BeaconLights* lights = GetVehicleBeaconLights())
    {
        lights->Object().SetActive(false);
        lights->ResetToDefault();
    }
}

void VehiclePresenter::PhysicsStep()
{
    // Without a model there are no seats and the loop does nothing.
    for (VehicleSit& seat : GetSeats())
        seat.AnimationProcess(Time::Delta());
    BeaconLights* lights = GetVehicleBeaconLights();
    if (lights && lights->IsActiveAndEnabled())
        lights->ProcessFixedUpdate(Time::Delta());
}

// What leans against a vehicle or rolls up gently is no bump, nor is the street under one that rocks.
void VehiclePresenter::OnCollisionEnter(const Collision& collision)
{
    constexpr float touch = 0.5f; // metres a second
    // The limit itself counts: 0.5 is sent and 0.4 is not. The speed is that between the two
    // bodies, so a parked car also reports being rammed.
    if (collision.relativeVelocity.Length() >= touch)
        collisionEnterFilter.Send(id, collision, *universalDialer);
}

void VehiclePresenter::SetFrozen(float value)
{
    if (vehicleModelInstance)
        vehicleModelInstance->SetFreezeAmount(value);
}

// Parts of the model

std::span<VehicleSit> VehiclePresenter::GetSeats() const
{
    // The span looks into the model's own list. Don't keep it beyond DeInit, when the model may go
    // to another vehicle.
    return vehicleModelInstance ? vehicleModelInstance->Seats() : std::span<VehicleSit>();
}

SceneObject* VehiclePresenter::GetDamageParticlePoint() const
{
    return vehicleModelInstance ? vehicleModelInstance->damageParticlePoint.Get() : nullptr;
}

bool VehiclePresenter::IsDropRagdollCollider(const Collider& collider) const
{
    return vehicleModelInstance && vehicleModelInstance->IsDropRagdollCollider(collider);
}

std::span<const Ref<Collider>> VehiclePresenter::GetAllColliders() const
{
    return vehicleModelInstance ? vehicleModelInstance->AllColliders() : std::span<const Ref<Collider>>();
}

BeaconLights* VehiclePresenter::GetVehicleBeaconLights() const
{
    return vehicleModelInstance ? vehicleModelInstance->beaconLights.Get() : nullptr;
}

const FakeShadowSettings& VehiclePresenter::GetFakeShadowSettings() const
{
    // Static, because the caller gets a reference that must outlive the call.
    static const FakeShadowSettings none;
    return vehicleModelInstance ? vehicleModelInstance->shadowSettings : none;
}

// Guns

std::span<const Ref<Turret>> VehiclePresenter::GetMainGuns() const
{
    return vehicleModelInstance ? vehicleModelInstance->MainGuns() : std::span<const Ref<Turret>>();
}

std::span<const Ref<Turret>> VehiclePresenter::GetSecondGuns() const
{
    return vehicleModelInstance ? vehicleModelInstance->SecondGuns() : std::span<const Ref<Turret>>();
}

void VehiclePresenter::MainGunsAimProcess(const Vector3& aim, float deltaTime)
{
    for (const Ref<Turret>& gun : GetMainGuns())
        gun->AimProcess(aim, deltaTime);
}

void VehiclePresenter::SecondGunsAimProcess(const Vector3& aim, float deltaTime)
{
    for (const Ref<Turret>& gun : GetSecondGuns())
        gun->AimProcess(aim, deltaTime);
}

// Turrets may share a muzzle, which is then listed once, where it first came up: turrets with A, B
// and B, C give A, B, C.
static std::vector<SceneObject*> FireTransforms(std::span<const Ref<Turret>> guns)
{
    std::vector<SceneObject*> result;
    for (const Ref<Turret>& gun : guns)
        for (const Ref<SceneObject>& muzzle : gun->FireTransforms())
            if (std::ranges::find(result, muzzle.Get()) == result.end())
                result.push_back(muzzle.Get());
    return result;
}

std::vector<SceneObject*> VehiclePresenter::GetMainGunsFireTransforms() const
{
    return FireTransforms(GetMainGuns());
}

std::vector<SceneObject*> VehiclePresenter::GetSecondGunsFireTransforms() const
{
    return FireTransforms(GetSecondGuns());
}
