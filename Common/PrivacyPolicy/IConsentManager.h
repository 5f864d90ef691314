#pragma once

#include "Engine/Objects/Ref.h"

// Asks for the player's consent at the first start, then leads into the menu.
class IConsentManager : public virtual Tracked
{
public:
    virtual void Init() = 0;
};
