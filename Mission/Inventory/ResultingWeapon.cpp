#include "Mission/Inventory/ResultingWeapon.h"

#include "Common/Weapon/WeaponInfo.h"

ResultingWeapon::ResultingWeapon(const WeaponInfo& info) : name(info.GetName())
{
    IWeapon::operator=(info);
}
