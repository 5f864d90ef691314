#pragma once

#include "Common/Pool/IInitable.h"
#include "Common/VehicleColors/VehiclePalette.h"
#include "Engine/Objects/Ref.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnter.h"

#include <span>
#include <vector>

class BeaconLights;
class BinderoContext;
class Collider;
class Rigidbody;
class SceneObject;
class Turret;
class VehicleSit;
struct FakeShadowSettings;

// The pooled body of a vehicle: shows the model that it is given, and simulates it, more or less fully.
// Without a model most answers are empty.
class IVehiclePresenter : public virtual IInitable, public virtual IWithID, public virtual ICollisionEnter
{
public:
    virtual void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass,
                       int id, float freezeAmount) = 0;

    virtual void SetPosition(const Vector3& position) = 0;
    virtual void SetRotation(const Quaternion& rotation) = 0;
    virtual Vector3 GetPosition() const = 0;
    virtual Vector3 ForwardDir() const = 0;
    virtual Quaternion GetRotation() const = 0;

    // The driver's first. They belong to the model.
    virtual std::span<VehicleSit> GetSeats() const = 0;
    virtual SceneObject& GetRootGameObject() const = 0;
    // Where smoke comes from.
    virtual SceneObject* GetDamageParticlePoint() const = 0;

    // Whether a hit there throws the crew out more easily.
    virtual bool IsDropRagdollCollider(const Collider& collider) const = 0;
    virtual std::span<const Ref<Collider>> GetAllColliders() const = 0;

    virtual std::span<const Ref<Turret>> GetMainGuns() const = 0;
    virtual std::span<const Ref<Turret>> GetSecondGuns() const = 0;
    virtual void MainGunsAimProcess(const Vector3& aim, float deltaTime) = 0;
    virtual void SecondGunsAimProcess(const Vector3& aim, float deltaTime) = 0;
    // Where shots leave, each point once.
    virtual std::vector<SceneObject*> GetMainGunsFireTransforms() const = 0;
    virtual std::vector<SceneObject*> GetSecondGunsFireTransforms() const = 0;

    virtual BeaconLights* GetVehicleBeaconLights() const = 0;
    virtual const FakeShadowSettings& GetFakeShadowSettings() const = 0;
    virtual void SetFrozen(float value) = 0;
};

class IRigidBody
{
public:
    virtual ~IRigidBody() = default;

    virtual Rigidbody& GetRigidBody() const = 0;
};

// One that physics moves.
class IPhysicsVehiclePresenter : public virtual IVehiclePresenter, public virtual IRigidBody
{
};
