#pragma once

#include "Bindero/Core/IBean.h"

class IUnderwaterVisualEffect : public virtual IBean
{
public:
    virtual void ToggleUnderwaterEffect(bool status) = 0;
};
