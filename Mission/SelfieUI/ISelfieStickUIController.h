/*
 * Lets callers open and close the selfie stick's view through its controller.
 */
#pragma once

#include "Common/PanelManager/IView.h"

class ISelfieStickUIController : public virtual IUIController
{
public:
    virtual void OpenView() = 0;
    virtual void CloseView() = 0;
};

class ISelfieStickView : public virtual IView
{
};
