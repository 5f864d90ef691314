#pragma once

#include "Bindero/Core/IBean.h"
#include "Mission/Fraction/FractionType.h"

// Ground that a faction keeps for itself. Whoever trespasses is attacked.
class IDangerAreaManager : public virtual IBean
{
public:
    // Whose area the player is in; FractionType::Player for none.
    virtual FractionType GetActiveDangerAreaFraction() const = 0;
};
