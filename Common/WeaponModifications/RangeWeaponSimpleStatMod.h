#pragma once

#include "Common/WeaponModifications/BaseMod.h"

NAMED_ENUM(StatType, Damage = 0, FireRate = 1, Stability = 2, ClipSize = 3, ReloadSpeed = 4, CriticalChance = 5,
           CriticalRate = 6, RicochetCount = 7, ChainShotCount = 8)

// Improves one value of a weapon that shoots.
class RangeWeaponSimpleStatMod final : public BaseMod
{
public:
    std::vector<std::string> DescriptionArguments(int level) const override;
    int MaxLevel() const override { return static_cast<int>(bonusValues.size()) - 1; }
    void Setup(IModable& source, int level) const override;
    bool IsValid(const IModable* source) const override;

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    StatType stat = StatType::Damage;

    // By level: percent to add, or the new value from CriticalChance on.
    std::vector<float> bonusValues{0.0f, 5.0f, 10.0f, 15.0f, 20.0f, 25.0f};
};
