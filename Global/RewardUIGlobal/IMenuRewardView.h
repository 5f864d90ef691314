#pragma once

#include "Common/RewardUI/IRewardView.h"

class IMenuRewardView : public virtual IRewardView
{
};
