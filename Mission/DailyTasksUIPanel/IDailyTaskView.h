#pragma once

#include "Common/PanelManager/IView.h"

class IDailyTaskView : public virtual IView
{
public:
    virtual int ActiveTaskCount() const = 0;
};
