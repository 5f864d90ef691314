#pragma once

#include "Mission/Player/IPlayerManager.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Fields;

// The player's health, armour and stamina, as numbers. Who needs to know of a change is the player manager's concern.
class PlayerVitals
{
public:
    struct StaminaCost
    {
        StaminaActionType actionType = StaminaActionType::Sprint;
        float cost = 0.0f;
        std::string stat; // one of StatTypes: its value is added to the cost

        void Describe(Fields& fields);
    };

    struct DamageReducer
    {
        std::string stat; // one of StatTypes: its value is the share of the damage that is kept away
        std::vector<DamageType> damageTypes;

        void Describe(Fields& fields);
    };

    struct Settings
    {
        float maxArmor = 100.0f;
        std::vector<StaminaCost> staminaConfigs;
        std::vector<DamageReducer> damageReducers;

        void Describe(Fields& fields);
    };

    explicit PlayerVitals(const Settings& settings) : settings(settings) {}

    // Takes over the stats, such as after a change of clothes. New maxima keep the shares that are left.
    using StatValue = std::function<float(std::string_view stat)>;
    void ReadStats(const StatValue& statValue);

    float HP() const { return hp.current; }
    float MaxHP() const { return hp.max; }
    void ChangeHP(float amount);
    bool IsHPLow() const;

    float Armor() const { return armor; }
    void ChangeArmor(float amount);

    // The share of a damage that is left by what defends against its type, or by one stat.
    float DamageFactor(DamageType damageType) const;
    float DamageFactor(std::string_view stat) const;

    // Armour absorbs a share. What is too much for it comes back to the health.
    struct Damage
    {
        float toHP = 0.0f;
        float toArmor = 0.0f;
    };
    Damage Share(float damage, DamageType damageType) const;

    float Stamina() const { return stamina.current; }
    float MaxStamina() const { return stamina.max; }
    void ChangeStamina(float amount);

    // From almost no stamina until some has come back.
    bool IsExhausted() const { return isExhausted; }

    // Fails for an action without a cost in the settings.
    float CostOf(StaminaActionType actionType) const;

    // What comes back in a second, some time after the last hit or effort.
    float HPRegen() const { return hpRegen; }
    float StaminaRegen() const { return staminaRegen; }

    // Frozen values don't change.
    bool isHPFrozen = false;
    bool isStaminaFrozen = false;
    bool isSheltered = false;
    bool CanBeHurt() const { return !isHPFrozen && !isSheltered; }

private:
    struct Reserve
    {
        float max = 0.0f;
        float current = 0.0f;

        void Change(float amount);
        void ChangeMax(float newMax);
    };

    const Settings& settings;
    Reserve hp;
    Reserve stamina;
    float armor = 0.0f;
    bool isExhausted = false;

    // From the stats
    float hpRegen = 0.0f;
    float staminaRegen = 0.0f;
    float armorProcentDamageAbsorb = 0.0f;     // a share
    std::vector<float> additionalStaminaCosts; // of each cost in the settings
    std::vector<float> keptAwayShares;         // of each reducer in the settings
};
