#pragma once

#include "Engine/Objects/Ref.h"

// Whoever puts the player's hands and feet where they belong, as on a steering wheel.
class IIKReactable : public virtual Tracked
{
public:
    // In the pass of the player's animator in which limbs can be moved.
    virtual void ProcessPlayerAnimatorIK(int layerIndex) = 0;
};
