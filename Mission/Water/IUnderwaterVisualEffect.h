#pragma once

#include "Bindero/Core/IBean.h"

// How the world looks while the camera is under water.
class IUnderwaterVisualEffect : public virtual IBean
{
public:
    virtual void ToggleUnderwaterEffect(bool status) = 0;
};
