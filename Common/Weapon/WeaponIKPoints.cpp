/*
 * Registers the component and reads its four points, all of them required, so no prefab may leave
 * one out.
 */
#include "Common/Weapon/WeaponIKPoints.h"

#include "Engine/Data/RequiredFields.h"

static const ComponentClass<WeaponIKPoints> componentClass{"WeaponIKPoints"};

void WeaponIKPoints::Describe(Fields& fields)
{
    Required(fields)("rightHandPoint", rightHandPoint)("rightElbowPoint", rightElbowPoint);
    Required(fields)("leftHandPoint", leftHandPoint)("weaponPivot", weaponPivot);
}
