/*
 * Shows effects at a position and leaves their rotation alone. One template serves three kinds
 * that differ only in the parameters they accept, and the controller receives these whole, to read
 * sizes from them itself.
 */
#include "Global/VFX/BaseVFX.h"
#include "Global/VFX/VFXException.h"

namespace
{
// Where it was asked for.
template <class Parameters, class Effect>
class PointEffect : public BaseVFX
{
public:
    void EmitEffect(const VFXParameters& parameters) override { Show(parameters, &BaseVFXRendererController::Emit); }
    void PlayEffect(const VFXParameters& parameters) override { Show(parameters, &BaseVFXRendererController::Play); }

private:
    void Show(const VFXParameters& parameters, Request request)
    {
        // Parameters of the wrong class throw here, before an instance is looked up or taken from
        // the pool.
        ShowAt(Expect<Parameters>(parameters, static_cast<const Effect&>(*this)).position, parameters, request);
    }
};
}

class SimplePointEffect final : public PointEffect<SimplePointVFXParameters, SimplePointEffect>
{
};
class SizedExplosionEffect final : public PointEffect<SizedExplosionParametrs, SizedExplosionEffect>
{
};
class VoidZoneEffect final : public PointEffect<VoidZoneEffectParametrs, VoidZoneEffect>
{
};

static const AssetClass<SimplePointEffect> effectPointClass{"SimplePointEffect"};
static const AssetClass<SizedExplosionEffect> explosionEffectClass{"SizedExplosionEffect"};
static const AssetClass<VoidZoneEffect> voidZoneEffectClass{"VoidZoneEffect"};
