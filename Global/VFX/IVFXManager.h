#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/VFX/VFXParameters.h"

// Shows effects such as smoke, sparks and blood, by their names in the catalogue.
class IVFXManager : public virtual IBean
{
public:
    // Once: a burst, a tracer.
    virtual void EmitEffect(const VFXParameters& parameters) = 0;

    // Until it is stopped.
    virtual void PlayEffect(const VFXParameters& parameters) = 0;
    virtual void StopEffect(const VFXParameters& parameters) = 0;
};
