/*
 * Registers QuietTracking as the component for gameplay tracking and adds no behaviour of its own.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/Testing/QuietTracking.h"

class StandinGameplayTrackingManager final : public Component, public QuietTracking
{
};
static const ComponentClass<StandinGameplayTrackingManager> componentClass{"GameplayTrackingManager", Singleton};
