#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

// A kind of place that hurts.
class VoidZoneInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return voidZoneName; }

    void Describe(Fields& fields) override;

    std::string voidZoneName;
    DamageType damageType = DamageType::Simple;
    float lifeTime = 0.0f;  // seconds, as the next
    float ticPeriod = 0.0f; // between two hits of the same entity
    float damagePerTic = 0.0f;
    std::string effectType;
    std::string statusEffectType;
    std::string soundType;
    int effectsCount = 0; // further ones, for zones with many
    float effectsRadius = 0.0f;
};
