#include "Common/Weapon/MeleeWeaponInfo.h"

#include "Common/Weapon/MeleeFightMoveInfo.h"

static const AssetClass<MeleeWeaponInfo> assetClass{"MeleeWeaponInfo"};
static const AssetClass<FistWeaponInfo> fistClass{"FistWeaponInfo"};

void MeleeWeaponInfo::Describe(Fields& fields)
{
    WeaponInfo::Describe(fields);
    fields("meleeFightMoveInfos", meleeFightMoveInfos);
}
