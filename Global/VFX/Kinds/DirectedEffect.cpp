/*
 * Shows effects that have a direction as well as a position. Each class checks its parameters and
 * has ShowAt turn the instance along the direction before the request reaches the controller.
 */
#include "Global/VFX/BaseVFX.h"
#include "Global/VFX/VFXException.h"

// Turned where it was asked to.
class SimpleDirectedEffect final : public BaseVFX
{
public:
    void EmitEffect(const VFXParameters& parameters) override { Show(parameters, &BaseVFXRendererController::Emit); }
    void PlayEffect(const VFXParameters& parameters) override { Show(parameters, &BaseVFXRendererController::Play); }

private:
    void Show(const VFXParameters& parameters, Request request)
    {
        // So that no direction is one, too.
        constexpr Vector3 tiny{1e-5f, 1e-5f, 1e-5f};
        const auto& directed = Expect<SimpleDirectedVFXParameters>(parameters, *this);
        // The addition hardly turns a real direction: (0, 0, 1) becomes (0.00001, 0.00001,
        // 1.00001), less than a thousandth of a degree off.
        ShowAt(directed.position, directed.direction + tiny, parameters, request);
    }
};

// From a muzzle along the shot.
class ShotTracerVFX final : public BaseVFX
{
public:
    void EmitEffect(const VFXParameters& parameters) override
    {
        const auto& shot = Expect<ShotTracerVFXParameters>(parameters, *this);
        ShowAt(shot.position, shot.direction, parameters, &BaseVFXRendererController::Emit);
    }
};

static const AssetClass<SimpleDirectedEffect> directedClass{"SimpleDirectedEffect"};
static const AssetClass<ShotTracerVFX> tracerClass{"ShotTracerVFX"};
