/*
 * Counts hit points down and breaks the prop once they are used up. Setting up and resetting both
 * refill them through Repair; Hit takes them away and calls OnPDODestroy, which derived props can
 * replace.
 */
#include "Mission/PDOManager/HittablePseudoDynamicObject.h"

#include <algorithm>

static const ComponentClass<HittablePseudoDynamicObject> componentClass{"HittablePseudoDynamicObject"};

void HittablePseudoDynamicObject::Describe(Fields& fields)
{
    PseudoDynamicObject::Describe(fields);
    fields("maxHP", maxHP)("dynamicOnHit", dynamicOnHit)("hitEffects", hitEffects);
}

void HittablePseudoDynamicObject::SetUpPDO(int newId, const PDOServices& newServices)
{
    PseudoDynamicObject::SetUpPDO(newId, newServices);
    Repair();
}

void HittablePseudoDynamicObject::ResetPDO()
{
    Repair();
    PseudoDynamicObject::ResetPDO();
}

void HittablePseudoDynamicObject::Repair()
{
    currentHP = maxHP;
    isDestroyed = false;
}

void HittablePseudoDynamicObject::Hit(const HitParams& hitParams)
{
    if (dynamicOnHit)
        SetUpRigidBody();
    // The first entry for the damage type is used; without one the hit is silent but still does
    // damage.
    const auto effect = std::ranges::find(hitEffects, hitParams.damageType, &PDOHitEffect::damageType);
    if (effect != hitEffects.end())
    {
        PlayEffect(effect->hitEffect, hitParams.hitPos, hitParams.hitDir);
        PlaySound(effect->soundEffect, hitParams.hitPos);
    }
    lastHitID = hitParams.otherId;
    currentHP -= hitParams.damage;
    // With a maxHP of 30, hits of 20 leave 10 and then -10, which breaks it; later hits stop here
    // until a repair.
    if (currentHP > 0.0f || isDestroyed)
        return;
    // Set before the call, so that a hit arriving during OnPDODestroy cannot break the prop twice,
    // and a repair in it is not overwritten.
    isDestroyed = true;
    OnPDODestroy();
}
