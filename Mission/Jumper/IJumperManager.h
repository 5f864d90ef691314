#pragma once

#include "Bindero/Core/IBean.h"

class Collider;
class SimpleJumper;

class IJumperManager : public virtual IBean
{
public:
    // All jump pads on or off.
    virtual bool AllObjectsEnable() const = 0;
    virtual void SetAllObjectsEnable(bool enable) = 0;

    // Told by the pads.
    virtual void JumperTriggerEnter(SimpleJumper& jumper, Collider& collider) = 0;
};
