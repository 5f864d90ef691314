#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/VFX/VFXParameters.h"

// Shows one instance of an effect. Stands on the effect's template.
class BaseVFXRendererController : public Component
{
public:
    virtual void Emit(const VFXParameters&) {}
    virtual void Play(const VFXParameters&) {}

    // Each frame, for effects with a lifetime.
    virtual void UpdateProcess() {}
    virtual void Stop() {}
};
