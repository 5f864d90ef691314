#pragma once

#include "Mission/UniversalDialing/IDialableManager.h"

class IEvadeCarCollision : public virtual IDialableManager
{
public:
    // A vehicle drives at the character.
    virtual void JumpAside(int id) = 0;
};
