#pragma once

#include "Common/PanelManager/IView.h"
#include "Common/RewardUI/RewardItem.h"

#include <vector>

class IRewardView : public virtual IView
{
public:
    using IView::Open;

    // Nothing for an empty list.
    virtual void Open(const std::vector<RewardItem>& items) = 0;
};
