/*
 * Shows the week's rewards as rows of day boxes and tells the controller when the player accepts.
 * Open goes ahead only if the controller reports a reward. ShowWeekRewards builds the rows anew
 * from the list it is given, and Close empties them again. Accepting and going back take the same
 * path: the controller hears of it first, then the window closes.
 */
#include "Common/PanelManager/BaseView.h"
#include "Common/Texts/Texts.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/DailyRewards/DayRewardsContainerUIItem.h"
#include "Global/DailyRewards/IDailyRewardView.h"
#include "Global/Localization/ILocalizationManager.h"

#include <array>

// The week of rewards, as a pop-up over the menu.
class DailyRewardView final : public BaseView, public IDailyRewardView, public IBackButtonListener
{
public:
    void Open() override
    {
        if (dailyRewardUIController->AvailableDailyReward())
            BaseView::Open();
    }
    void Close() override
    {
        Clear();
        BaseView::Close();
    }
    IUIController* GetCurrentController() const override { return dailyRewardUIController; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void AcceptButtonPressed()
    {
        dailyRewardUIController->GetRewardButtonPressed();
        Close();
    }
    void BackButtonClicked(bool) override { AcceptButtonPressed(); } // or it would open again at once

    void ShowWeekRewards(const std::vector<DayRewards>& rewardByDayList, int currentDayIndex) override;

    void Describe(Fields& fields) override
    {
        fields("contentPlace", contentPlace)("rowUIPrefab", rowUIPrefab)("rewardUIPrefab", rewardUIPrefab);
        fields("dayRewardsContainerUIPrefab", dayRewardsContainerUIPrefab);
        fields.Operation("AcceptButtonPressed", &DailyRewardView::AcceptButtonPressed);
    }

private:
    // Counted in rewards, not in days, because a day is not split between rows.
    static constexpr int MaxRewardsInRow = 4;

    // All that was made stands in the rows.
    void Clear()
    {
        for (const auto& row : contentPlace->Object().Children())
            row->Destroy();
    }

    // Set by designers
    Ref<LayoutRect> contentPlace;
    Ref<SceneObject> rowUIPrefab;
    Ref<DayRewardsContainerUIItem> dayRewardsContainerUIPrefab;
    Ref<RewardItemView> rewardUIPrefab;

    Inject<IDailyRewardUIController> dailyRewardUIController;
    Inject<ILocalizationManager> localizationManager;
};
static const ComponentClass<DailyRewardView> componentClass{"DailyRewardView", Singleton};

void DailyRewardView::ShowWeekRewards(const std::vector<DayRewards>& rewardByDayList, int currentDayIndex)
{
    Clear();
    SceneObject* row = nullptr;
    int free = 0;
    for (int i = 0; i < static_cast<int>(rewardByDayList.size()); ++i)
    {
        const DayRewards& day = rewardByDayList[i];
        const int count = static_cast<int>(day.rewards.size());
        // Days of 2, 2 and 1 rewards: the first two fill a row (free goes 4, 2, 0), and the third
        // starts another since 1 > 0. A day of 6 gets a row of its own and leaves free at -2, so
        // whatever follows starts a new row too.
        if (!row || count > free)
        {
            row = &SceneObject::Copy(*rowUIPrefab, &contentPlace->Object());
            free = MaxRewardsInRow;
        }
        free -= count;

        SceneObject& box = SceneObject::Copy(dayRewardsContainerUIPrefab->Object(), row);
        std::vector<RewardItemView*> items;
        for (const RewardItem& reward : day.rewards)
        {
            // Made under the box at first; SetItem then moves the items into the box's own list.
            items.push_back(SceneObject::Copy(rewardUIPrefab->Object(), &box).Get<RewardItemView>());
            items.back()->Setup(reward.icon, reward.amount, false);
        }
        // With currentDayIndex 2, the day at index 2 is current and is labelled 3, and those from
        // index 3 on are still to come. An earlier day without isAccepted was missed.
        box.Get<DayRewardsContainerUIItem>()->SetItem(
            items, day.isAccepted, currentDayIndex < i,
            FillPlaces(localizationManager->Translate("DAY {0}"), std::array{std::to_string(i + 1)}),
            i == currentDayIndex);
    }
}
