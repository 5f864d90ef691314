#include "Mission/Vehicle/Weapon/NonPhysicsTurret.h"

static const ComponentClass<NonPhysicsTurret> componentClass{"NonPhysicsTurret"};

void NonPhysicsTurret::Describe(Fields& fields)
{
    Turret::Describe(fields);
    fields("turnRate", turnRate)("turnTowerRate", turnTowerRate)("elevation", elevation)("depression", depression);
    fields("limitTraverse", limitTraverse)("leftTraverse", leftTraverse)("rightTraverse", rightTraverse);
}

void NonPhysicsTurret::AimProcess(const Vector3& aim, float deltaTime)
{
    if (!turretTower || !turretBarrel)
        return;

    const Vector3 aimFromBase = turretBase->ToLocalPoint(aim);
    Vector3 direction = aimFromBase.Flat();
    if (limitTraverse)
        direction = TurnTowards(Vector3::Forward, direction.Normalised(),
                                aimFromBase.x >= 0.0f ? rightTraverse : leftTraverse, 0.0f);
    turretTower->SetLocalRotation(
        TurnTowards(turretTower->LocalRotation(), Quaternion::LookRotation(direction), turnTowerRate * deltaTime));

    RaiseBarrel(turretTower->ToLocalPoint(aim), elevation, depression, turnRate * deltaTime);
}
