#include "Mission/Vehicle/Weapon/PhysicsTurret.h"

#include "Engine/Physics/Joint.h"

static const ComponentClass<PhysicsTurret> componentClass{"PhysicsTurret"};

void PhysicsTurret::Describe(Fields& fields)
{
    Turret::Describe(fields);
    fields("turretRigidBody", turretRigidBody)("turretJoint", turretJoint)("turnRate", turnRate);
    fields("elevation", elevation)("depression", depression)("rotationTorque", rotationTorque);
    fields("forceMode", forceMode);
}

void PhysicsTurret::SetupTurret(Rigidbody* vehicleBody)
{
    turretJoint->SetConnectedBody(vehicleBody);
    turretRigidBody->SetKinematic(!vehicleBody);
}

void PhysicsTurret::AimProcess(const Vector3& aim, float deltaTime)
{
    if (!turretRigidBody || !turretBarrel)
        return;
    const Vector3 aimFromTower = turretRigidBody->Object().ToLocalPoint(aim);
    const float sideways = aimFromTower.Normalised().x;
    turretRigidBody->AddLocalTorque({0.0f, sideways * rotationTorque, 0.0f}, forceMode);
    RaiseBarrel(aimFromTower, elevation, depression, turnRate * deltaTime);
}
