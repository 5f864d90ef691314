/*
 * Accepts requests to emit, play and stop effects and drops them. Since nothing is started, a stop
 * without a play does no harm.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/VFX/IVFXManager.h"

// Shows no effects.
class StandinVFXManager final : public Component, public IVFXManager
{
public:
    void EmitEffect(const VFXParameters&) override {}
    void PlayEffect(const VFXParameters&) override {}
    void StopEffect(const VFXParameters&) override {}
};
static const ComponentClass<StandinVFXManager> componentClass{"StandinVFXManager", Singleton};
