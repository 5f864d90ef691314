#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

// Helps the player to aim, unless he switched that off or looks in another way.
class IAimAssistManager : public virtual IBean
{
public:
    // A single tap, in pixels.
    virtual void ClickedOnScreen(const Vector3& screenPoint) = 0;

    virtual bool UsesAimAssist() const = 0;

    // Turns the view to a place, to the left or right only, until the player turns it himself. Also for who switched the
    // help off.
    virtual void TurnTo(const Vector3& place) = 0;
};
