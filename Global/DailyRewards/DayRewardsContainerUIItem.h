#pragma once

#include "Common/RewardUI/RewardItemView.h"
#include "Engine/Interface/LayoutGroup.h"

#include <vector>

// The box of a day: what it gives, and whether the player took it, missed it, or may take it now.
class DayRewardsContainerUIItem final : public Component
{
public:
    void SetItem(const std::vector<RewardItemView*>& items, bool isAccepted, bool isFutureReward,
                 const std::string& dayNumberText, bool isCurrentReward);

    void Describe(Fields& fields) override;

private:
    Ref<LayoutElement> currentLayoutElement;
    Ref<Text> dayText;
    Ref<SpriteImage> acceptedMark;
    Ref<SpriteImage> nonAcceptedBackground;
    Ref<SpriteImage> currentDayBackground;
    Ref<LayoutRect> rewardListPlace;
    float rewardWidth = 0.0f;
    float spacing = 0.0f;
};
