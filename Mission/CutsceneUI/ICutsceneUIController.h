#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>

// Clears the screen for a cutscene.
class ICutsceneUIController : public virtual IBean
{
public:
    // Until no film needs the screen any more.
    virtual void HideUi(Tracked& film) = 0;
    virtual void UnHideUi(Tracked& film) = 0;
    virtual void ActivateSkipButton(std::function<void()> onButtonClick) = 0;
};
