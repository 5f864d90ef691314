#pragma once

#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/Vehicle/VehicleSit.h"
#include "Mission/Vehicle/Weapon/Turret.h"

class BeaconLights;
class Collider;
class CollisionEnterRouter;
class ICollisionEnter;
class Renderer;
struct VehiclePalette;

// Stands on the root of a vehicle's model and knows its parts. The seats and guns keep their state while the model
// waits in its pool.
class VehicleModelHelper : public Component
{
public:
    std::span<VehicleSit> Seats() { return seats; }
    std::span<const Ref<Turret>> MainGuns() const { return mainGuns; }
    std::span<const Ref<Turret>> SecondGuns() const { return secondGuns; }

    // All below the root, inactive ones too.
    std::span<const Ref<Collider>> AllColliders() { return Linked().allColliders; }

    // Tells the contacts of all colliders to somebody, or to nobody.
    void RouteCollisionsTo(ICollisionEnter* receiver);
    bool IsDropRagdollCollider(const Collider& collider) const;

    void SetupGuns(Rigidbody* body);
    void ResetGuns();

    void ApplyColorToModel(const VehiclePalette& palette);
    void SetFreezeAmount(float amount);

    void Describe(Fields& fields) override;

    // Set by designers
    std::vector<Ref<Collider>> ignoreCollisionEnterColliders; // nobody is told of their contacts
    Ref<SceneObject> damageParticlePoint;
    Ref<BeaconLights> beaconLights;
    FakeShadowSettings shadowSettings;
    // The box in which one is near enough to get in.
    Vector3 sourceSize{2.0f, 2.0f, 3.0f};
    Vector3 sourceOffset{0.0f, 1.0f, 0.0f};

private:
    VehicleModelHelper& Linked();

    // Set by designers
    std::vector<VehicleSit> seats; // the driver's first, two at most
    std::vector<Ref<Turret>> mainGuns;
    std::vector<Ref<Turret>> secondGuns;
    std::vector<Ref<Collider>> dropRagdollColliders; // hits there throw the crew out more easily

    bool isLinked = false;
    std::vector<Ref<Collider>> allColliders;
    std::vector<CollisionEnterRouter*> collisionEnterRouters;
    std::vector<Renderer*> colorizedParts;
};
