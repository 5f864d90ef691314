#pragma once

#include "Bindero/Core/IBean.h"
#include "Mission/Fraction/FractionType.h"

NAMED_ENUM(Relation, Hostile = 0, Neutral = 1, Friendly = 2)

// Whose a vehicle is. Stored in data files.
NAMED_ENUM(Kindred, None = 1, Police = 10, Gangster = 20, Army = 30)

// Who is whose friend or enemy.
class IFractionManager : public virtual IPostResolved
{
public:
    virtual Relation GetRelation(FractionType firstFraction, FractionType secondFraction) const = 0;

    // For good.
    virtual void ChangePlayerRelation(FractionType fraction, float value) = 0;
};
