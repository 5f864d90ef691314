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
