/*
 * Turns the health a vehicle has left into the key of the effect that shows its damage, by way of
 * a curve and a list from the data.
 */
#include "Mission/Vehicle/VehicleDamageEffectParametrs.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<VehicleDamageEffectParametrs> assetClass{"VehicleDamageEffectParametrs"};

void VehicleDamageEffectParametrs::Describe(Fields& fields)
{
    fields("damageProcentToEffectCurve", damageProcentToEffectCurve)("effectType", effectType, ContentNames::Effect);
}

const std::string& VehicleDamageEffectParametrs::GetEffectForHP(float currentHealth, float maxHealth) const
{
    static const std::string none = "None";
    if (effectType.empty())
        return none;
    const float damage = maxHealth > 0.0f ? 1.0f - currentHealth / maxHealth : 0.0f;
    const int index = TruncateToInt(damageProcentToEffectCurve.Evaluate(damage));
    // With three effects a curve value of 1.8 gives index 1, and 5 is held at 2.
    return effectType[std::clamp(index, 0, static_cast<int>(effectType.size()) - 1)];
}
