#pragma once

#include "Common/Ability/BaseAbilityParametrs.h"
#include "Mission/Explosion/IExplosionManager.h"

class ImpactLandingAbilityParameters final : public BaseAbilityParametrs
{
public:
    void Describe(Fields& fields) override;

    ExplosionType impactType = ExplosionType::ImpactLanding;
};
