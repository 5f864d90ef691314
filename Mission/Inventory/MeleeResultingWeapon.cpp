#include "Mission/Inventory/MeleeResultingWeapon.h"

#include "Common/Weapon/MeleeWeaponInfo.h"

MeleeResultingWeapon::MeleeResultingWeapon(const MeleeWeaponInfo& info)
    : ResultingWeapon(info), meleeFightMoveInfos(info.meleeFightMoveInfos)
{
}
