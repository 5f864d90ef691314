/*
 * Ignores requests to draw a fake shadow, so callers may go on asking every frame at no cost in
 * drawing.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"

// The sun's own shadows do.
class StandinFakeShadowManager final : public Component, public IFakeShadowManager
{
public:
    void DrawShadow(int, const FakeShadowRuntimeData&, const FakeShadowSettings&) override {}
};
static const ComponentClass<StandinFakeShadowManager> componentClass{"StandinFakeShadowManager", Singleton};
