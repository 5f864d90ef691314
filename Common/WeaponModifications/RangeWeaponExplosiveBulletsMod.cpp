#include "Common/Weapon/IWeapon.h"
#include "Common/WeaponModifications/BaseMod.h"

namespace
{
// Lets some bullets explode, in place of what the weapon's own do.
class RangeWeaponExplosiveBulletsMod final : public BaseMod
{
public:
    std::vector<std::string> DescriptionArguments(int level) const override
    {
        return ValuesFrom(level, explosiveBulletChance, [](int chance) { return std::to_string(chance); });
    }
    int MaxLevel() const override { return static_cast<int>(explosiveBulletChance.size()) - 1; }
    bool IsValid(const IModable* source) const override { return dynamic_cast<const IRangeWeapon*>(source); }
    void Setup(IModable& source, int level) const override
    {
        auto* weapon = dynamic_cast<IRangeWeapon*>(&source);
        if (!weapon)
            return;
        weapon->explosiveBulletType = explosiveBulletType;
        weapon->explosiveBulletChance = explosiveBulletChance[ClampLevel(level)];
    }

    void Describe(Fields& fields) override
    {
        BaseMod::Describe(fields);
        fields("explosiveBulletType", explosiveBulletType)("explosiveBulletChance", explosiveBulletChance);
    }
    void Loaded() override
    {
        if (explosiveBulletChance.empty())
            throw DataError("needs an explosiveBulletChance");
    }

private:
    ExplosionType explosiveBulletType = ExplosionType::HeavyImpactBullet;
    std::vector<int> explosiveBulletChance{0, 20, 40, 60, 80, 100}; // percent, by level
};
const AssetClass<RangeWeaponExplosiveBulletsMod> assetClass{"RangeWeaponExplosiveBulletsMod"};
}
