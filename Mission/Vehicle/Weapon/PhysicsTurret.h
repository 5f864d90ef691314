#pragma once

#include "Engine/Physics/Rigidbody.h"
#include "Mission/Vehicle/Weapon/Turret.h"

class HingeJoint;

// The tower is a heavy body of its own, which hangs on the vehicle by a hinge.
class PhysicsTurret final : public Turret
{
public:
    void SetupTurret(Rigidbody* vehicleBody) override;
    void AimProcess(const Vector3& aim, float deltaTime) override;

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<Rigidbody> turretRigidBody;
    Ref<HingeJoint> turretJoint;
    float turnRate = 30.0f;  // of the barrel, degrees a second
    float elevation = 60.0f; // how far the barrel rises, degrees
    float depression = 5.0f;
    float rotationTorque = 10.0f;
    ForceMode forceMode = ForceMode::Acceleration;
};
