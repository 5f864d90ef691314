/*
 * Registers the component and reads its three points, none of which is required.
 */
#include "Common/Weapon/WeaponModelHelper.h"

static const ComponentClass<WeaponModelHelper> componentClass{"WeaponModelHelper"};

void WeaponModelHelper::Describe(Fields& fields)
{
    fields("weaponMuzzle", weaponMuzzle)("sleevesThrowPoint", sleevesThrowPoint)("ikLeftHandTarget", ikLeftHandTarget);
}
