#pragma once

#include "Mission/UniversalDialing/IDialableManager.h"

struct Collision;

class ICollisionEnterManager : public virtual IDialableManager
{
public:
    // otherID is -1 when the other side is no entity.
    virtual void CollisionEnter(int ownerID, int otherID, const Collision& collision) = 0;
};
