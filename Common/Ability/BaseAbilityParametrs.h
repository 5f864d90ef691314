#pragma once

#include "Engine/Data/Assets.h"

// What designers set for an ability. Each ability has its own kind.
class BaseAbilityParametrs : public Asset
{
public:
    // Whether the player must see where he aims.
    virtual bool NeedCrosshair() const { return false; }
};
