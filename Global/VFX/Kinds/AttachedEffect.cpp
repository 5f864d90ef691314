/*
 * Shows effects that belong to another object: children of a scene object, or effects at an
 * element of the interface. Both kinds check the class of the parameters and then let the base
 * find and place the instance. A parented effect sets its parent at each request, while an
 * interface effect does so only when an instance is made, and PlayEffect then just moves it.
 */
#include "Global/VFX/BaseUIVFXParameters.h"
#include "Global/VFX/BaseVFX.h"
#include "Global/VFX/VFXException.h"

namespace
{
// Moves with an object, at the place of the last request.
template <class Parameters, class Effect>
class ParentedEffect : public BaseVFX
{
public:
    void EmitEffect(const VFXParameters& parameters) override { Show(parameters, &BaseVFXRendererController::Emit); }
    void PlayEffect(const VFXParameters& parameters) override { Show(parameters, &BaseVFXRendererController::Play); }

private:
    void Show(const VFXParameters& parameters, Request request)
    {
        // The cast only tells Expect which effect to name in its exception, so Effect has to be
        // the class that derives from this template.
        const auto& attached = Expect<Parameters>(parameters, static_cast<const Effect&>(*this));
        ShowOn(attached.parent.Get(), attached.offset, parameters, request);
    }
};
}

class SimpleParentedEffect final : public ParentedEffect<ParentedVFXParameters, SimpleParentedEffect>
{
};
class SizedBoxEffect final : public ParentedEffect<SizedBoxEffectParametrs, SizedBoxEffect>
{
};

// Before an element of the interface.
class BaseUIVFX final : public BaseVFX
{
public:
    void PlayEffect(const VFXParameters& parameters) override
    {
        ShowAt(Expect<BaseUIVFXParameters>(parameters, *this).WorldPosition(), parameters,
               &BaseVFXRendererController::Play);
    }

protected:
    BaseVFXRendererController& CreateVFXInstance(const VFXParameters& parameters) override
    {
        const auto& shown = Expect<BaseUIVFXParameters>(parameters, *this);
        BaseVFXRendererController& controller = BaseVFX::CreateVFXInstance(parameters);
        if (LayoutRect* target = shown.TargetRect())
            controller.Object().SetParent(&target->Object());
        // PlayEffect sets the position again, but EmitEffect is the base's and does not, so a new
        // instance needs it here.
        controller.Object().SetPosition(shown.WorldPosition());
        return controller;
    }
};

static const AssetClass<SimpleParentedEffect> parentedClass{"SimpleParentedEffect"};
static const AssetClass<SizedBoxEffect> boxClass{"SizedBoxEffect"};
static const AssetClass<BaseUIVFX> interfaceClass{"BaseUIVFX"};
