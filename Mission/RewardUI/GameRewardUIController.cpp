#include "Engine/Objects/ComponentClass.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/CommonGameUI/InterludeUIController.h"
#include "Mission/RewardUI/IGameRewardView.h"

#include <utility>

// Holds the game while the player looks at his reward, and gives it again for an ad.
class GameRewardUIController final : public InterludeUIController, public IGameRewardUIController
{
public:
    void OnOpen() override
    {
        InterludeUIController::OnOpen();
        SetRewardForDouble({});
    }

    void OnClose() override
    {
        if (!IsOpened())
            return;
        InterludeUIController::OnClose();
        const int count = preferenceManager->LoadValue("RewardCountForRateUs", 0) + 1;
        preferenceManager->SaveValue("RewardCountForRateUs", count);
        if (count >= RewardBeforeRate)
            preferenceManager->LoadValue("NeedShowRateUs", true); // written when there is none
        gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
    }

    void SetRewardForDouble(const std::vector<QuestReward>& rewardsForDouble) override
    {
        rewards = rewardsForDouble;
        gameRewardView->ToggleAdsButton(!rewards.empty() && adsManager->IsRewardReady(true));
    }

    void DoubleRewardClick() override
    {
        gameRewardView->ToggleAdsButton(false);
        if (rewards.empty() || !adsManager->IsRewardReady(true))
            return;
        gameplayTrackingManager->TrackEvent(TrackingId::AdsDoubleReward, 1);
        adsManager->RunRewardAds(
            [self = Ref(this), earned = std::exchange(rewards, {})](AdsResult result)
            {
                if (!self || result != AdsResult::Finished)
                    return;
                if (self->IsOpened())
                    self->gameRewardView->DoubleCurrentReward();
                self->questManager->GiveRewardItemsForQuest(earned);
            },
            true);
    }

private:
    static constexpr int RewardBeforeRate = 3; // pop-ups until the player may be asked for his opinion

    Inject<IGameRewardView> gameRewardView;
    Inject<IAdsManager> adsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IQuestManager> questManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;

    std::vector<QuestReward> rewards; // that an ad would double
};
static const ComponentClass<GameRewardUIController> componentClass{"GameRewardUIController", Singleton};
