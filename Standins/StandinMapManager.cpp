/*
 * Registers QuietMap as the map manager and adds nothing to it.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Testing/QuietMap.h"

class StandinMapManager final : public Component, public QuietMap
{
};
static const ComponentClass<StandinMapManager> componentClass{"MapManager", Singleton};
