#pragma once

#include "Common/Ability/BaseAbilityParametrs.h"
#include "Mission/UniversalDialing/IEntityProcessor.h"

// What a kick does to one kind of targets.
struct KickParametrs
{
    EntityType targetType = EntityType::NPC;
    float damage = 0.0f;
    float force = 0.0f;

    void Describe(Fields& fields) { fields("targetType", targetType)("damage", damage)("force", force); }
};

class KickAbilityParametrs final : public BaseAbilityParametrs
{
public:
    void Describe(Fields& fields) override;

    std::vector<KickParametrs> kickParametrs;
};
