#pragma once

#include "Bindero/Core/IBean.h"

class IGeneratorID
{
public:
    virtual ~IGeneratorID() = default;

    // Never repeats during a run.
    virtual int GetUniqueID() = 0;
};

// The source of entity IDs: every simulated entity of a mission is known by one.
class IRuntimeGeneratorID : public virtual IBean, public IGeneratorID
{
};
