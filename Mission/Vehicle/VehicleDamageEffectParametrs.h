#pragma once

#include "Engine/Data/Assets.h"

#include <string>
#include <vector>

// How a vehicle smokes and burns the more it is damaged.
class VehicleDamageEffectParametrs final : public Asset
{
public:
    // The key of an effect; "None" when nothing is to be seen.
    const std::string& GetEffectForHP(float currentHealth, float maxHealth) const;

    void Describe(Fields& fields) override;

private:
    Curve damageProcentToEffectCurve; // the damage, 0..1, to the index of an effect
    std::vector<std::string> effectType;
};
