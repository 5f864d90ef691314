#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>

// Clears the screen for a cutscene.
class ICutsceneUIController : public virtual IBean
{
public:
    virtual void HideUi() = 0;
    virtual void UnHideUi() = 0;
    virtual void ActivateSkipButton(std::function<void()> onButtonClick) = 0;
};
