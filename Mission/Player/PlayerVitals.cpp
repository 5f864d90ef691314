#include "Mission/Player/PlayerVitals.h"

#include "Common/Database/ContentNames.h"
#include "Common/Stats/StatTypes.h"
#include "Engine/Data/Fields.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace
{
constexpr float LowHealthTresholdPersent = 0.2f;         // a share
constexpr float StaminaForExhausted = 0.2f;              // points
constexpr float MinStaminaProcentForEndExhausted = 0.2f; // a share
constexpr float DefaultMaxHP = 100.0f;
constexpr float DefaultMaxStamina = 100.0f;
constexpr float DefaultArmorDamageAbsorb = 0.3f;
constexpr float DamageToArmorReducer = 3.0f; // armour loses a third of the damage that it absorbs

template <class Row>
void ReadRowStats(const std::vector<Row>& rows, const PlayerVitals::StatValue& statValue, std::vector<float>& values)
{
    values.resize(rows.size());
    for (size_t i = 0; i < rows.size(); ++i)
        values[i] = rows[i].stat.empty() || rows[i].stat == StatTypes::None ? 0.0f : statValue(rows[i].stat);
}
}

void PlayerVitals::StaminaCost::Describe(Fields& fields)
{
    fields("actionType", actionType)("cost", cost)("stat", stat, ContentNames::Stat);
}

void PlayerVitals::DamageReducer::Describe(Fields& fields)
{
    fields("stat", stat, ContentNames::Stat)("damageTypes", damageTypes);
}

void PlayerVitals::Settings::Describe(Fields& fields)
{
    fields("maxArmor", maxArmor)("staminaConfigs", staminaConfigs)("damageReducers", damageReducers);
}

void PlayerVitals::Reserve::Change(float amount)
{
    current = std::clamp(current + amount, 0.0f, max);
}

void PlayerVitals::Reserve::ChangeMax(float newMax)
{
    current = max == 0.0f ? newMax : current / max * newMax;
    max = newMax;
}

void PlayerVitals::ReadStats(const StatValue& statValue)
{
    hp.ChangeMax(DefaultMaxHP + statValue(StatTypes::MaxHP));
    stamina.ChangeMax(DefaultMaxStamina + statValue(StatTypes::MaxStamina));
    hpRegen = statValue(StatTypes::HPRegen);
    staminaRegen = statValue(StatTypes::StaminaRegen);
    armorProcentDamageAbsorb = DefaultArmorDamageAbsorb + statValue(StatTypes::ArmorPower);
    ReadRowStats(settings.staminaConfigs, statValue, additionalStaminaCosts);
    ReadRowStats(settings.damageReducers, statValue, keptAwayShares);
}

// Health

void PlayerVitals::ChangeHP(float amount)
{
    if (CanBeHurt())
        hp.Change(amount);
}

bool PlayerVitals::IsHPLow() const
{
    return hp.current <= LowHealthTresholdPersent * hp.max;
}

// Armour

void PlayerVitals::ChangeArmor(float amount)
{
    armor = std::clamp(armor + amount, 0.0f, settings.maxArmor);
}

float PlayerVitals::DamageFactor(DamageType damageType) const
{
    for (size_t i = 0; i < keptAwayShares.size(); ++i)
        if (std::ranges::count(settings.damageReducers[i].damageTypes, damageType) > 0)
            return 1.0f - keptAwayShares[i];
    return 1.0f;
}

float PlayerVitals::DamageFactor(std::string_view stat) const
{
    for (size_t i = 0; i < keptAwayShares.size(); ++i)
        if (settings.damageReducers[i].stat == stat)
            return 1.0f - keptAwayShares[i];
    return 1.0f;
}

PlayerVitals::Damage PlayerVitals::Share(float damage, DamageType damageType) const
{
    if (damageType == DamageType::Water || armor == 0.0f)
        return {.toHP = damage};
    const float absorbed = armorProcentDamageAbsorb * damage;
    const float toArmor = absorbed / DamageToArmorReducer;
    const float excess = std::max(0.0f, toArmor - armor) * DamageToArmorReducer;
    return {.toHP = damage - absorbed + excess, .toArmor = toArmor};
}

// Stamina

void PlayerVitals::ChangeStamina(float amount)
{
    if (!isStaminaFrozen)
        stamina.Change(amount);
    if (stamina.current < StaminaForExhausted)
        isExhausted = true;
    else if (stamina.current > MinStaminaProcentForEndExhausted * stamina.max)
        isExhausted = false;
}

float PlayerVitals::CostOf(StaminaActionType actionType) const
{
    const auto& costs = settings.staminaConfigs;
    const auto found = std::ranges::find(costs, actionType, &StaminaCost::actionType);
    if (found == costs.end())
        throw std::runtime_error(fmt::format("Not found stamina config for action '{}'", ToText(actionType)));
    return std::max(0.0f, found->cost + additionalStaminaCosts[found - costs.begin()]);
}
