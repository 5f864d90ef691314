/*
 * Makes the parachute mode from the shared template alone, so it is a plain fall.
 */
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinParachutePlayerActor final : public StandinPlayerActor<IParachutePlayerActor>
{
};
static const ComponentClass<StandinParachutePlayerActor> componentClass{"ParachutePlayerActor", Singleton};
