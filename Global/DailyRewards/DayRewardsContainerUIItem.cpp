/*
 * Fills the box of one day from reward items that the caller has already made: it sizes the box to
 * their number, takes them into its list and switches the marks.
 */
#include "Global/DailyRewards/DayRewardsContainerUIItem.h"

static const ComponentClass<DayRewardsContainerUIItem> componentClass{"DayRewardsContainerUIItem"};

void DayRewardsContainerUIItem::Describe(Fields& fields)
{
    fields("currentLayoutElement", currentLayoutElement)("dayText", dayText)("acceptedMark", acceptedMark);
    fields("nonAcceptedBackground", nonAcceptedBackground)("currentDayBackground", currentDayBackground);
    fields("rewardListPlace", rewardListPlace)("rewardWidth", rewardWidth)("spacing", spacing);
}

void DayRewardsContainerUIItem::SetItem(const std::vector<RewardItemView*>& items, bool isAccepted, bool isFutureReward,
                                        const std::string& dayNumberText, bool isCurrentReward)
{
    const float count = static_cast<float>(items.size());
    // Gaps lie only between items: three of width 100 with spacing 10 need 300 + 20 = 320.
    currentLayoutElement->SetPreferredWidth(rewardWidth * count + spacing * (count - 1.0f));
    for (RewardItemView* item : items)
        item->Object().SetParent(&rewardListPlace->Object());
    dayText->SetText(dayNumberText);
    acceptedMark->Object().SetActive(isAccepted);
    // A missed day shows this, and so does today's until it is taken, together with the current
    // day's background.
    nonAcceptedBackground->Object().SetActive(!isAccepted && !isFutureReward);
    currentDayBackground->Object().SetActive(isCurrentReward);
}
