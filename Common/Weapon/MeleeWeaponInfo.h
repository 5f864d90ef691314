#pragma once

#include "Common/Weapon/WeaponInfo.h"

class MeleeFightMoveInfo;

class MeleeWeaponInfo : public WeaponInfo
{
public:
    void Describe(Fields& fields) override;

    std::vector<MeleeFightMoveInfo*> meleeFightMoveInfos;
};

// Bare hands.
class FistWeaponInfo final : public MeleeWeaponInfo
{
};
