/*
 * Registers the actor that goes to a car, built on StandinPlayerActor.
 */
#include "Mission/Vehicle/Car/GoToCarPlayerActor/IGoToCarPlayerActor.h"
#include "Standins/StandinPlayerActor.h"

class StandinGoToCarPlayerActor final : public StandinPlayerActor<IGoToCarPlayerActor>
{
public:
    using StandinPlayerActor::Play;
    // The argument is dropped. Without the using line above, this overload would hide the
    // inherited Play().
    void Play(int) override { Play(); }
};
static const ComponentClass<StandinGoToCarPlayerActor> componentClass{"GoToCarPlayerActor", Singleton};
