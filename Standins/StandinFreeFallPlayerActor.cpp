/*
 * Registers a free fall actor on top of StandinPlayerActor, in which the request for an impact
 * landing does nothing.
 */
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinFreeFallPlayerActor final : public StandinPlayerActor<IFreeFallPlayerActor>
{
public:
    void StartImpactLanding() override {}
};
static const ComponentClass<StandinFreeFallPlayerActor> componentClass{"FreeFallPlayerActor", Singleton};
