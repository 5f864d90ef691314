#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

// Turns the view to whomever the player taps on.
class IAimAssistManager : public virtual IBean
{
public:
    // A single tap, in pixels.
    virtual void ClickedOnScreen(const Vector3& screenPoint) = 0;
};
