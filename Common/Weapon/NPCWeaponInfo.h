/*
 * Asset types for weapons told apart by weaponName, with a melee branch that adds fight moves and
 * a range branch that projectile weapons build on.
 */
#pragma once

#include "Common/Database/IInfo.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Data/Assets.h"

// Only pointers to it are held here, so this declaration is enough; code that looks into a move
// needs the full type.
class MeleeFightMoveInfo;

// A weapon that everybody but the player may carry.
class NPCWeaponInfo : public Asset, public IInfo, public virtual IWeapon
{
public:
    const std::string& GetName() const override { return weaponName; }

    void Describe(Fields& fields) override;

    std::string weaponName;
};

class NPCMeleeWeaponInfo final : public NPCWeaponInfo
{
public:
    void Describe(Fields& fields) override;

    std::vector<MeleeFightMoveInfo*> meleeFightMoveInfos;
};

class RangeNPCWeaponInfo : public NPCWeaponInfo, public virtual IRangeWeapon
{
public:
    void Describe(Fields& fields) override;
};

class NPCProjectileWeaponInfo final : public RangeNPCWeaponInfo
{
public:
    void Describe(Fields& fields) override;
};
