#pragma once

#include "Global/Ads/IAdsManager.h"
#include "Global/Ads/MediationAdUnit.h"

// Rewards those who watch it to its end.
class MediationRewardedVideo final : public MediationAdUnit
{
public:
    using MediationAdUnit::MediationAdUnit;

    // The callback is called once.
    void Run(std::function<void(AdsResult)> callback);

    // Tells that it was skipped, unless it counts as watched.
    void Close();

    // From now on it counts as watched. The reward still takes the service's word.
    void Completed() { isCompleted = true; }

    // The player doesn't wait any longer. A reward that is on its way still counts, else it has failed.
    void Dismiss();

    void Update() override;

private:
    void RewardEarned() override;
    void Closed() override;
    void FailedToShow() override { End(AdsResult::Skipped); }

    // Nobody waits any more; a reward that is still earned is lost.
    void GiveUp();

    void Deliver(AdsResult result);
    void End(AdsResult result);

    std::function<void(AdsResult)> rewardedCallback;
    double closeTime = -1.0; // while it is closed and the reward may still come
    bool isCompleted = false;
    bool isDismissed = false;
};
