#pragma once

#include "Common/PanelManager/IView.h"

#include <functional>

class ICutsceneView : public virtual IView
{
public:
    // Does nothing while the button is there.
    virtual void ActivateSkipButton(std::function<void()> onButtonClick) = 0;
};
