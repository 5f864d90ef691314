/*
 * Takes its whole behaviour from the StandinPlayerActor template, applied to
 * ISelfieStickPlayerActor, and adds nothing.
 */
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinSelfieStickPlayerActor final : public StandinPlayerActor<ISelfieStickPlayerActor>
{
};
static const ComponentClass<StandinSelfieStickPlayerActor> componentClass{"SelfieStickPlayerActor", Singleton};
