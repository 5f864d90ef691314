#pragma once

#include "Common/PanelManager/IView.h"

class IRateUsView : public virtual IView
{
public:
    // Stars that the player gives, from 0 to 5.
    virtual int GetRate() const = 0;
    virtual void SetRewardText(int gems) = 0;
};
