#pragma once

#include "Common/PanelManager/IView.h"

class ILoadingUIController : public virtual IUIController
{
public:
    virtual void OpenLoading() = 0;

    // After a short delay.
    virtual void CloseLoading() = 0;
    virtual bool HasLoading() const = 0;
};
