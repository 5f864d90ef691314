#pragma once

class IIKReactable
{
public:
    virtual ~IIKReactable() = default;

    // In the pass of the player's animator in which limbs can be moved.
    virtual void ProcessPlayerAnimatorIK(int layerIndex) = 0;
};
