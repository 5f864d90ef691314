/*
 * Registers a flying player actor that adds nothing to StandinPlayerActor.
 */
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinFlyPlayerActor final : public StandinPlayerActor<IFlyPlayerActor>
{
};
static const ComponentClass<StandinFlyPlayerActor> componentClass{"FlyPlayerActor", Singleton};
