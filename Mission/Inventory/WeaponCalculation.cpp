#include "Mission/Inventory/WeaponCalculation.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/MeleeWeaponInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Log/Log.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/Inventory/MeleeResultingWeapon.h"
#include "Mission/Inventory/RangedResultingWeapon.h"

namespace
{
template <class Info>
const Info& As(const WeaponInfo& info)
{
    if (const auto* typed = dynamic_cast<const Info*>(&info))
        return *typed;
    throw InvalidCastException("The weapon '" + info.GetName() + "' is of another class than its type asks for");
}

// One more than the bonus. Entries that name no stat get none.
float FactorOf(const StatValues& stats, const std::string& stat)
{
    return stat.empty() ? 1.0f : 1.0f + stats(stat);
}

template <class Weapon, class Info>
std::unique_ptr<ResultingWeapon> MakeRanged(const WeaponInfo& info, const StatValues& stats)
{
    const Info& entry = As<Info>(info);
    auto weapon = std::make_unique<Weapon>(entry);
    weapon->cartridgeClipSize =
        RoundToInt(FactorOf(stats, entry.cartridgeClipSizeStat) * static_cast<float>(weapon->cartridgeClipSize));
    if (info.weaponType == WeaponType::Kinetic)
        return weapon;
    weapon->fireRate *= FactorOf(stats, entry.fireRateStat);
    weapon->reloadSpeed *= FactorOf(stats, entry.reloadSpeedStat);
    return weapon;
}

std::unique_ptr<ResultingWeapon> Make(const WeaponInfo& info, const StatValues& stats)
{
    switch (info.weaponType)
    {
    case WeaponType::Melee:
        return std::make_unique<MeleeResultingWeapon>(As<MeleeWeaponInfo>(info));
    case WeaponType::Range:
    case WeaponType::Thrower:
        return MakeRanged<RangedResultingWeapon, RangeWeaponInfo>(info, stats);
    case WeaponType::Projectile:
        return MakeRanged<ProjectileResultingWeapon, ProjectileWeaponInfo>(info, stats);
    case WeaponType::Grenade:
        return MakeRanged<GrenadeResultingWeapon, GrenadeWeaponInfo>(info, stats);
    case WeaponType::Kinetic:
        return MakeRanged<KineticResultingWeapon, KineticWeaponInfo>(info, stats);
    }
    Log::Warning("Uncalculated weapon {}", info.GetName());
    return std::make_unique<ResultingWeapon>(info);
}
}

std::unique_ptr<ResultingWeapon> CalculateWeapon(const WeaponInfo& info, const IStatsManager& stats,
                                                 IWeaponModsManager& mods)
{
    const StatValues values = [&](const std::string& stat) { return stats.GetStatValue(stat); };
    std::unique_ptr<ResultingWeapon> weapon = Make(info, values);
    mods.GetModedVersion(*weapon);
    weapon->damage *= FactorOf(values, info.damageStat);
    return weapon;
}

std::unique_ptr<ResultingWeapon> CalculateWeapon(const WeaponInfo& info, const StatValues& stats)
{
    std::unique_ptr<ResultingWeapon> weapon = Make(info, stats);
    weapon->damage *= FactorOf(stats, info.damageStat);
    return weapon;
}
