#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>

// Offers the player to watch an ad and go on.
class IDontDieManager : public virtual IBean
{
public:
    // True when the offer is shown: then don't deal the deadly blow; noAction does when the player declines.
    virtual bool TrySavePlayer(std::function<void()> noAction) = 0;
    virtual bool TrySaveVehicle(std::function<void()> noAction) = 0;

    // Nothing hurts for some seconds after the player was saved.
    virtual bool IsGodMode() const = 0;
};
