#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/DailyRewards/IDailyRewardManager.h"
#include "Global/DailyRewards/IDailyRewardView.h"
#include "Global/RewardUIGlobal/IMenuRewardView.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"

class DailyRewardUIController final : public BaseUIController, public IDailyRewardUIController
{
public:
    void OnOpen() override
    {
        BaseUIController::OnOpen();
        const CurrentRewardWeek week = dailyRewardManager->GetCurrentWeekRewards();
        curDayIndex = week.currentDayIndex;
        currentDayRewards.clear();
        for (size_t i = 0; i < week.days.size(); ++i)
        {
            DayRewards& day = currentDayRewards.emplace_back();
            day.isAccepted = week.acceptedDays[i] != 0;
            storageManager->GetUIRewardItems(week.days[i].rewards, day.rewards);
            for (RewardItem& item : day.rewards)
                item.isPlural = true;
        }
        dailyRewardView->ShowWeekRewards(currentDayRewards, curDayIndex);
    }

    bool AvailableDailyReward() override
    {
        return !tutorialManager->IsTutorialActive() && dailyRewardManager->DoesAnyDailyRewardAvailable();
    }

    void GetRewardButtonPressed() override
    {
        if (!IsOpened())
            return;
        rewardView->Open(currentDayRewards.at(curDayIndex).rewards);
        dailyRewardManager->GiveCurrentDayReward();
    }

private:
    Inject<IDailyRewardManager> dailyRewardManager;
    Inject<IStorageManager> storageManager;
    Inject<IDailyRewardView> dailyRewardView;
    Inject<IMenuRewardView> rewardView;
    Inject<ITutorialManager> tutorialManager;

    std::vector<DayRewards> currentDayRewards;
    int curDayIndex = 0;
};
static const ComponentClass<DailyRewardUIController> componentClass{"DailyRewardUIController", Singleton};
