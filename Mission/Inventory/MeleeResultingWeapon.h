#pragma once

#include "Mission/Inventory/ResultingWeapon.h"

#include <vector>

class MeleeFightMoveInfo;
class MeleeWeaponInfo;

class MeleeResultingWeapon final : public ResultingWeapon
{
public:
    explicit MeleeResultingWeapon(const MeleeWeaponInfo& info);

    std::vector<MeleeFightMoveInfo*> meleeFightMoveInfos;
};
