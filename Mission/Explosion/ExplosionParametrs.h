#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/Fields.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <string>

// What designers set for one kind of explosion.
struct ExplosionParametrs
{
    ExplosionType type = ExplosionType::Grenade;
    float range = 0.0f;     // metres; at 0 it is only seen and heard
    float maxDamage = 0.0f; // in the middle, as the next
    float maxForce = 0.0f;
    ForceMode applyForceMode = ForceMode::Force;
    DamageType dmgType = DamageType::Simple;
    std::string effectType; // an effect's key
    std::string soundType;  // a sound's key

    void Describe(Fields& fields)
    {
        fields("type", type)("range", range)("maxDamage", maxDamage)("maxForce", maxForce);
        fields("applyForceMode", applyForceMode)("dmgType", dmgType);
        fields("effectType", effectType, ContentNames::Effect)("soundType", soundType, ContentNames::Sound);
    }
};
