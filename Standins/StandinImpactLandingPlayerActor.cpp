/*
 * Registers the impact landing actor on top of StandinPlayerActor; the type of explosion chosen
 * for the landing is not kept.
 */
#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinImpactLandingPlayerActor final : public StandinPlayerActor<IImpactLandingPlayerActor>
{
public:
    void SetExplosionType(ExplosionType) override {}
};
static const ComponentClass<StandinImpactLandingPlayerActor> componentClass{"ImpactLandingPlayerActor", Singleton};
