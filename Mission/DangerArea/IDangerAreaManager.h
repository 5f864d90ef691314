#pragma once

#include "Bindero/Core/IBean.h"
#include "Mission/Fraction/FractionType.h"

class IDangerAreaManager : public virtual IBean
{
public:
    // Whose area the player is in; FractionType::Player for none.
    virtual FractionType GetActiveDangerAreaFraction() const = 0;
};
