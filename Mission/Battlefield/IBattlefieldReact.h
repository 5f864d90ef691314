#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"

// Owners of people who notice a fight nearby.
class IBattlefieldReact : public virtual IDialableManager
{
public:
    // The entity lies in a battlefield. Members are those whose fight made it.
    virtual void IDInBattlefield(int objID, int bfID, bool idIsMemberBf, const Vector3& bfCenter, float bfRadius) = 0;
};
