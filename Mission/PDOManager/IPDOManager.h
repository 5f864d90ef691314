#pragma once

#include "Mission/UniversalDialing/IDialableManager.h"

class PseudoDynamicObject;

// The things in the streets that can be knocked over, broken and looted.
class IPDOManager : public virtual IDialableManager
{
public:
    // Those of a location come by themselves; this is for others.
    virtual void AddProp(PseudoDynamicObject& prop) = 0;
};
