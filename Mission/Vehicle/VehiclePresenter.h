#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterFilter.h"
#include "Mission/Vehicle/IVehiclePresenter.h"

class IPoolManager;
class IUniversalDialer;
class VehicleModelHelper;
class VehicleSource;

// What all bodies of vehicles do: they carry a model from the pool, tell of contacts and move the doors.
class VehiclePresenter : public Component, public virtual IVehiclePresenter
{
public:
    void Init() override;
    void DeInit() override;
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override;

    int ID() const override { return id; }
    void OnCollisionEnter(const Collision& collision) override;

    void SetPosition(const Vector3& position) override { Object().SetPosition(position); }
    void SetRotation(const Quaternion& rotation) override { Object().SetRotation(rotation); }
    Vector3 GetPosition() const override { return Object().Position(); }
    Vector3 ForwardDir() const override { return Object().Forward(); }
    Quaternion GetRotation() const override { return Object().Rotation(); }
    SceneObject& GetRootGameObject() const override { return Object(); }

    std::span<VehicleSit> GetSeats() const override;
    SceneObject* GetDamageParticlePoint() const override;
    bool IsDropRagdollCollider(const Collider& collider) const override;
    std::span<const Ref<Collider>> GetAllColliders() const override;
    std::span<const Ref<Turret>> GetMainGuns() const override;
    std::span<const Ref<Turret>> GetSecondGuns() const override;
    void MainGunsAimProcess(const Vector3& aim, float deltaTime) override;
    void SecondGunsAimProcess(const Vector3& aim, float deltaTime) override;
    std::vector<SceneObject*> GetMainGunsFireTransforms() const override;
    std::vector<SceneObject*> GetSecondGunsFireTransforms() const override;
    BeaconLights* GetVehicleBeaconLights() const override;
    const FakeShadowSettings& GetFakeShadowSettings() const override;
    void SetFrozen(float value) override;

    void Describe(Fields& fields) override;
    void PhysicsStep() override;

protected:
    // None where nothing but hands move the vehicle.
    virtual Rigidbody* Body() const { return nullptr; }

    VehicleModelHelper* Model() const { return vehicleModelInstance; }

private:
    void ResetBeaconLights();

    // Set by designers
    Ref<VehicleSource> source;

    VehicleModelHelper* vehicleModelInstance = nullptr;
    IPoolManager* poolManager = nullptr;
    IUniversalDialer* universalDialer = nullptr;
    int id = 0;
    CollisionEnterFilter collisionEnterFilter;
};
