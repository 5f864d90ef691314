#include "Mission/Vehicle/Weapon/Turret.h"

void Turret::Describe(Fields& fields)
{
    fields("turretBase", turretBase)("turretTower", turretTower)("turretBarrel", turretBarrel);
    fields("firePositionTransforms", firePositionTransforms);
}

void Turret::Created()
{
    initPosition = CurrentPosition();
}

Turret::TurretPosition Turret::CurrentPosition() const
{
    if (!turretTower || !turretBarrel)
        return {};
    return {turretTower->LocalPosition(), turretTower->LocalRotation(), turretBarrel->LocalRotation()};
}

void Turret::SetCurrentPosition(const TurretPosition& position)
{
    if (!turretTower || !turretBarrel)
        return;
    turretTower->SetLocalPose(position.towerStartLocalPosition, position.towerStartLocalRotation);
    turretBarrel->SetLocalRotation(position.barrelStartLocalRotation);
}

void Turret::ResetPositionsRotations()
{
    SetCurrentPosition(initPosition);
}

void Turret::RaiseBarrel(const Vector3& aimFromTower, float elevation, float depression, float maxTurn)
{
    const Vector3 wanted = Vector3{0.0f, aimFromTower.y, aimFromTower.z}.Normalised();
    const Vector3 direction =
        TurnTowards(Vector3::Forward, wanted, aimFromTower.y >= 0.0f ? elevation : depression, 0.0f);
    turretBarrel->SetLocalRotation(
        TurnTowards(turretBarrel->LocalRotation(), Quaternion::LookRotation(direction), maxTurn));
}
