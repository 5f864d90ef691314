#include "Common/WeaponModifications/RangeWeaponSimpleStatMod.h"

#include "Common/Texts/Texts.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Maths/Scalar.h"

static const AssetClass<RangeWeaponSimpleStatMod> assetClass{"RangeWeaponSimpleStatMod"};

void RangeWeaponSimpleStatMod::Describe(Fields& fields)
{
    BaseMod::Describe(fields);
    fields("stat", stat)("bonusValues", bonusValues);
}

void RangeWeaponSimpleStatMod::Loaded()
{
    if (bonusValues.empty())
        throw DataError("needs bonusValues");
}

std::vector<std::string> RangeWeaponSimpleStatMod::DescriptionArguments(int level) const
{
    return ValuesFrom(level, bonusValues, FormatExactly);
}

bool RangeWeaponSimpleStatMod::IsValid(const IModable* source) const
{
    return dynamic_cast<const IRangeWeapon*>(source);
}

void RangeWeaponSimpleStatMod::Setup(IModable& source, int level) const
{
    auto* weapon = dynamic_cast<IRangeWeapon*>(&source);
    if (!weapon)
        return;
    const float bonus = bonusValues[ClampLevel(level)];
    const float factor = bonus / 100.0f + 1.0f;
    switch (stat)
    {
    case StatType::Damage:
        weapon->damage *= factor;
        break;
    case StatType::FireRate:
        weapon->fireRate *= factor;
        break;
    case StatType::Stability:
        weapon->stability *= factor;
        break;
    case StatType::ClipSize:
        weapon->cartridgeClipSize = RoundToInt(static_cast<float>(weapon->cartridgeClipSize) * factor);
        break;
    case StatType::ReloadSpeed:
        weapon->reloadSpeed *= factor;
        break;
    case StatType::CriticalChance:
        weapon->critChance = RoundToInt(bonus);
        break;
    case StatType::CriticalRate:
        weapon->critRate = bonus;
        break;
    case StatType::RicochetCount:
        weapon->ricochetCount = RoundToInt(bonus);
        break;
    case StatType::ChainShotCount:
        weapon->chainShotCount = RoundToInt(bonus);
        break;
    }
}
