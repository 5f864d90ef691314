/*
 * Accepts requests for zones of each shape and creates none, so no zone from here can hurt anybody
 * later. Nothing is returned or stored, so callers have nothing to remove.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/VoidZone/IVoidZoneManager.h"

// Leaves nothing on the ground.
class StandinVoidZoneManager final : public Component, public IVoidZoneManager
{
public:
    void CreateVoidZone(int, std::string_view, const ITopology&) override {}
    void CreateRoundVoidZone(int, std::string_view, const Vector3&, float) override {}
    void CreateBoxVoidZone(int, std::string_view, const Vector3&, const Quaternion&, const Vector3&) override {}
    void CreateMultyEffectVoidZone(int, std::string_view, const Vector3&, float) override {}
};
static const ComponentClass<StandinVoidZoneManager> componentClass{"VoidZoneManager", Singleton};
