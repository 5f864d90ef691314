#include "Common/Weapon/WeaponIKPoints.h"

static const ComponentClass<WeaponIKPoints> componentClass{"WeaponIKPoints"};

void WeaponIKPoints::Describe(Fields& fields)
{
    fields("rightHandPoint", rightHandPoint)("rightElbowPoint", rightElbowPoint);
    fields("leftHandPoint", leftHandPoint)("weaponPivot", weaponPivot);
}
