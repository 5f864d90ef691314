/*
 * Ignores destinations and the switch for the GPS, so no route is stored and deleting one needs no
 * earlier call.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/GPS/IGpsManager.h"

// Shows no way.
class StandinGpsManager final : public Component, public IGpsManager
{
public:
    void SetNewDestination(const Vector3&, GpsLineType) override {}
    void DeleteDestination(GpsLineType) override {}
    void SetActiveGps(bool) override {}
};
static const ComponentClass<StandinGpsManager> componentClass{"GpsManager", Singleton};
