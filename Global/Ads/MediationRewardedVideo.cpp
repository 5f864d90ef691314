/*
 * Runs one rewarded video and hands its result to the callback that Run was given. Closing only
 * notes the time; Update then waits a moment for a reward that comes late before it ends the run.
 * GiveUp clears that state and loads the next video.
 */
#include "Global/Ads/MediationRewardedVideo.h"

#include "Engine/Time/Time.h"

namespace
{
constexpr double DelayTimeWaitingForReward = 0.1; // seconds after the closing
}

void MediationRewardedVideo::Run(std::function<void(AdsResult)> callback)
{
    rewardedCallback = std::move(callback);
    isCompleted = isDismissed = false;
    if (IsReady())
        Show();
    else
        End(AdsResult::Skipped);
}

void MediationRewardedVideo::Close()
{
    if (!isCompleted)
        Deliver(AdsResult::Skipped);
}

void MediationRewardedVideo::Dismiss()
{
    isDismissed = true;
    Closed();
}

void MediationRewardedVideo::RewardEarned()
{
    Deliver(AdsResult::Finished);
    if (closeTime >= 0.0)
        GiveUp();
}

void MediationRewardedVideo::Closed()
{
    // A second closing doesn't lengthen the wait, since closeTime is set only while negative.
    if (!rewardedCallback)
        GiveUp();
    else if (closeTime < 0.0)
        closeTime = Time::UnscaledNow();
}

void MediationRewardedVideo::Update()
{
    MediationAdUnit::Update();
    if (closeTime < 0.0 || Time::UnscaledNow() < closeTime + DelayTimeWaitingForReward)
        return;
    if (isCompleted)
        GiveUp();
    else
        End(isDismissed ? AdsResult::Failed : AdsResult::Skipped);
}

void MediationRewardedVideo::Deliver(AdsResult result)
{
    // Emptied before the call, so a second result finds nobody to tell.
    if (const auto callback = std::exchange(rewardedCallback, nullptr))
        callback(result);
}

void MediationRewardedVideo::GiveUp()
{
    rewardedCallback = nullptr;
    closeTime = -1.0;
    EndShowing();
    LoadNew();
}

void MediationRewardedVideo::End(AdsResult result)
{
    const auto callback = std::move(rewardedCallback);
    GiveUp();
    if (callback)
        callback(result);
}
