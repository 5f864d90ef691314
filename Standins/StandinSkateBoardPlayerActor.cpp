/*
 * Takes its whole behaviour from the StandinPlayerActor template, applied to
 * ISkateBoardPlayerActor, and adds nothing.
 */
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinSkateBoardPlayerActor final : public StandinPlayerActor<ISkateBoardPlayerActor>
{
};
static const ComponentClass<StandinSkateBoardPlayerActor> componentClass{"SkateBoardPlayerActor", Singleton};
