/*
 * Runs the ads manager against a test service, with one class playing many of its neighbours, and
 * checks what a player notices: one result for each rewarded advertisement, a game that goes on
 * afterwards, and enough time between advertisements. Start builds the services from text,
 * world.Run lets time pass, and the tests then close the advertisement or tap it away. Results
 * gather in one list, while the neighbours record banners, own interstitials and revenue for the
 * tests to look at.
 */
#include "Engine/Services/TestAdScreen.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/AdsResetter.h"
#include "Global/Ads/DravonAds/IDravonAdsManager.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Ads/MediationRewardedVideo.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/Analytics/ProfileAttributesUpdater.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/Testing/QuietAnalytics.h"
#include "Global/Testing/QuietTutorial.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
// What AdsManager needs around it.
class AdsNeighbours final : public Component,
                            public IGlobalCanvas,
                            public ICanvasManager,
                            public IDravonAdsManager,
                            public ITimedAnalyticManager,
                            public IDravonProfileAnalyticsManager,
                            public IPrimaryAnalyticsManager,
                            public IRemoteConfigManager
{
public:
    void OpenGlobalView(GlobalView) override {}
    void CloseGlobalView() override {}
    void CalculateSizeForBanner(bool showBanner) override { hasRoomForBanner = showBanner; }
    Vector2 GetBannerPanelSize(bool) const override { return {}; }
    void OpenWaitingPanel() override {}

    void SetSceneCanvas(ISceneCanvas&) override {}
    void OpenSceneView() override {}
    void OpenView(GlobalView) override {}
    void PanelManagerResolved(IPanelManager&) override {}
    void ResetAllActiveInputCallers() override {}
    void AddListener(int, const IEventController<PauseEvent, PauseEventParametrs>::Listener&, EventContextType) override
    {
    }
    void RemoveListener(int, const IEventController<PauseEvent, PauseEventParametrs>::Listener&,
                        EventContextType) override
    {
    }

    void GoToStore(const std::string&) override {}
    void ToggleBanner(bool show) override { hasOwnBanner = show; }
    // Closes at once, so OnCloseAd has already run when the manager's ShowInterstitial returns.
    void ShowInterstitial(std::function<void()> closeAction) override
    {
        ++ownInterstitials;
        closeAction();
    }

    void SendEvent(AnalyticsEventType, std::string_view, const AnalyticsParameters&) override {}

    bool IsInit() const override { return true; }
    // Keeps the names only, in the order of their arrival, so a test can tell what was reported
    // and how often.
    void ReportUserProfileAttribute(const std::string& name, const AttributeValue&) override
    {
        attributes.push_back(name);
    }
    void ReportRevenue(const RevenueReport&) override { ++revenues; }
    void OnPrimaryAnalyticsReady(std::function<void()>) override {}
    void CrashLog(const std::string&) override {}
    void CrashLogException(const std::string&) override {}

    int64_t GetLongValue(RemoteConfigParameterName name) const override
    {
        // Whatever isn't the time for rewards gets the one for interstitials, which is enough for
        // the two intervals the manager reads.
        return name == RemoteConfigParameterName::RewardAdsTime ? rewardAdsTime : interstitialAdsTime;
    }
    double GetDoubleValue(RemoteConfigParameterName) const override { return 0.0; }
    std::string GetStringValue(RemoteConfigParameterName) const override { return {}; }
    bool GetBoolValue(RemoteConfigParameterName) const override { return false; }
    void
    AddListener(int,
                const IEventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs>::Listener& listener,
                EventContextType) override
    {
        // Kept whatever the event and context are, so that a test can raise the signal itself and
        // play a configuration that arrives late.
        remoteConfigLoaded.Add(listener);
    }
    void RemoveListener(int,
                        const IEventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs>::Listener&,
                        EventContextType) override
    {
    }

    void Describe(Fields& fields) override
    {
        // Lets the text given to Start set these before the manager reads them, which makes them
        // values known at the start. Assigning the members later plays a late configuration.
        fields("rewardAdsTime", rewardAdsTime)("interstitialAdsTime", interstitialAdsTime);
    }

    // The manager takes -1 for no value, so by default its own 30 and 120 seconds hold.
    int rewardAdsTime = -1;
    int interstitialAdsTime = -1;
    Signal<const OnLoadRemoteConfigEventParametrs&> remoteConfigLoaded;

    bool hasRoomForBanner = false;
    bool hasOwnBanner = false;
    int ownInterstitials = 0;
    int revenues = 0;
    std::vector<std::string> attributes;
};
const ComponentClass<AdsNeighbours> neighboursClass{"AdsNeighbours"};

class AdsManagerTest : public ServicesTest
{
protected:
    // `service` are settings of the test service, `neighbours` those of the class above.
    void Start(const std::string& service = "", const std::string& neighbours = "")
    {
        // Has to be defined before the services start, because the manager reads it in
        // PostResolved. The text lands inside the "test" object: "times": 3 gives "test":
        // {"times": 3}.
        ContentFiles::Define("Config/AdService",
                             R"({"form": "Test", "interstitialId": "unit-full", "test": {)" + service + "}}");
        // The neighbours' settings need a comma in front, which is left out when there are none,
        // so that the text remains valid. The panel starts inactive, as AdsResetter shows it only
        // on request.
        StartServices(
            LoadSceneManager + "," + Preferences + R"(, "TimeScaleManager", "BackButtonManager",
            "SharedPreferencesManager", "ProfileAttributesUpdater",
            {"class": "AdsNeighbours")" +
                (neighbours.empty() ? "" : ", " + neighbours) +
                R"(}, {"class": "AdsManager", "emergencyResetRewardUI": "Services/AdWaiting"})",
            R"({"name": "AdWaiting", "Canvas": {}, "AdsResetter": {"rootPanel": "./Panel", "controlledCanvas": ".",
                          "loadingText": "./Panel/Loading", "tapText": "./Panel/Tap"},
                          "children": [{"name": "Panel", "active": false, "children": [{"name": "Loading"}, {"name": "Tap"}]}]})");
    }

    IAdsManager& Ads() { return Bean<IAdsManager>(); }
    AdsNeighbours& Neighbours() { return Bean<AdsNeighbours>(); }
    // Call it only while an advertisement is on the screen, since the result of the search is used
    // unchecked.
    void CloseAd() { Scenes::FindComponent<TestAdScreen>()->Close(); }
    // Goes straight to the handler without any input, so only the resetter's own timer decides
    // whether the tap counts.
    void TapAway() { Scenes::FindComponent<AdsResetter>()->OnTap(); }

    // Ignores the timer, so a test can ask repeatedly without waiting for the pace of rewards.
    void Ask()
    {
        Ads().RunRewardAds([this](AdsResult result) { results.push_back(result); }, true);
    }

    std::vector<AdsResult> results;
};

// One course of events and the result it must have. The times are seconds after the request and
// must be multiples of 0.5, because the test compares them exactly with its half-second steps.
struct AdsOutcome
{
    const char* name;
    const char* service;
    float closedAfter; // 0: never
    float tappedAfter; // 0: never
    AdsResult result;
};
// GoogleTest prints a parameter through this, so a failure shows the name instead of raw bytes.
void PrintTo(const AdsOutcome& outcome, std::ostream* stream)
{
    *stream << outcome.name;
}

class AdsOutcomeTest : public AdsManagerTest, public testing::WithParamInterface<AdsOutcome>
{
};
}

TEST_P(AdsOutcomeTest, IsToldOnceAndTheGameGoesOn)
{
    const AdsOutcome& outcome = GetParam();
    Start(outcome.service);
    EXPECT_FALSE(Ads().IsRewardReady(true)) << "nothing is loaded yet";
    // Leaves the service time to load the first one.
    world.Run(6.0f);
    ASSERT_TRUE(Ads().IsRewardReady(true));

    // The second request must be dropped, because the callback of the first is still held. If it
    // weren't, the list could end up with more than one result.
    Ask();
    Ask(); // a second finger
    EXPECT_FALSE(Ads().IsRewardReady(true));
    // Halves are exact in a float, so the comparisons with == hold. Closing comes before tapping
    // within a step, which is what the case of the double tap relies on.
    for (float time = 0.0f; time < 15.0f; time += 0.5f)
    {
        if (time == outcome.closedAfter && time > 0.0f)
            CloseAd();
        if (time == outcome.tappedAfter && time > 0.0f)
            TapAway();
        world.Run(0.5f);
    }
    // Exactly one element, so a result told twice fails here as much as a wrong one.
    EXPECT_THAT(results, ElementsAre(outcome.result));
    EXPECT_EQ(Time::Scale(), 1.0f);
    EXPECT_TRUE(Ads().IsRewardReady(true)) << "the next one is loaded";
}

// Closing after 6 seconds counts as watched, after 3 as skipped. A reward 0.05 seconds after the
// closing still counts, one that takes a second doesn't. Taps come at 6 seconds because the
// resetter ignores them for the first 5. One that opens at 7, after the tap, must not change the
// Failed already told. In the last case the tap falls into the same step as the closing and must
// not turn a watched advertisement into a failed one.
INSTANTIATE_TEST_SUITE_P(
    All, AdsOutcomeTest,
    testing::Values(AdsOutcome{"Watched", "", 6.0f, 0.0f, AdsResult::Finished},
                    AdsOutcome{"ClosedEarly", "", 3.0f, 0.0f, AdsResult::Skipped},
                    AdsOutcome{"ToldThreeTimes", R"("times": 3)", 6.0f, 0.0f, AdsResult::Finished},
                    AdsOutcome{"ToldOnTheMainThread", R"("onThread": false)", 6.0f, 0.0f, AdsResult::Finished},
                    AdsOutcome{"RewardComesShortlyAfterClosing", R"("rewardSeconds": 0.05)", 6.0f, 0.0f,
                               AdsResult::Finished},
                    AdsOutcome{"RewardComesTooLate", R"("rewardSeconds": 1)", 6.0f, 0.0f, AdsResult::Skipped},
                    AdsOutcome{"CannotBeShown", R"("failsToShow": true)", 0.0f, 0.0f, AdsResult::Skipped},
                    AdsOutcome{"NeverOpens", R"("openSeconds": 1000)", 0.0f, 6.0f, AdsResult::Failed},
                    AdsOutcome{"OpensAfterItWasTappedAway", R"("openSeconds": 7)", 0.0f, 6.0f, AdsResult::Failed},
                    AdsOutcome{"ClosedWithADoubleTap", R"("rewardSeconds": 0.05)", 6.0f, 6.0f, AdsResult::Finished}),
    [](const auto& info) { return info.param.name; });

// Drives a video directly, without the manager, so the test can choose when Completed and Close
// are called.
TEST_F(AdsManagerTest, WhatCountsAsWatchedIsNotToldAsSkipped)
{
    LoadScene(R"({"objects": []})");
    AdServiceSettings settings;
    settings.test.onThread = false;
    const auto service = AdService::Create(settings);
    service->Start([] {});
    const auto mailbox = std::make_shared<AdMailbox>();
    MediationRewardedVideo video(*service, mailbox, AdFormat::Rewarded, "unit", [](auto&&...) {});
    // Does by hand what keeps the video going: each half second it opens the mailbox and then
    // updates the video.
    const auto run = [&](int seconds)
    {
        for (int i = 0; i < seconds * 2; ++i)
        {
            world.Run(0.5f);
            mailbox->Open();
            video.Update();
        }
    };
    // Once is enough for both rounds, so the second also shows that the video loads its successor
    // by itself.
    video.LoadNew();
    for (const bool isCompleted : {true, false})
    {
        run(6);
        video.Run([this](AdsResult result) { results.push_back(result); });
        run(1);
        if (isCompleted)
            video.Completed();
        video.Close();
        // After Completed, closing must not report anything yet. Without it, Skipped is told
        // within Close itself. The count of 1 in the second round also shows that the first has
        // added nothing in the meantime.
        EXPECT_EQ(results.size(), isCompleted ? 0u : 1u);
        // The test screen is still up, since Close was called on the video and not on the screen.
        CloseAd();
    }
    run(1);
    EXPECT_THAT(results, ElementsAre(AdsResult::Skipped));
}

// Checks the pause from the request to the closing, and that a tap counts only once the resetter's
// 5 seconds are over.
TEST_F(AdsManagerTest, TheGameStandsStillWhileAnAdvertisementCoversIt)
{
    Start();
    world.Run(6.0f);
    Ask();
    EXPECT_EQ(Time::Scale(), 0.0f);
    // After 4 seconds the tap is still ignored, so the cover stays and the pause with it.
    world.Run(4.0f);
    TapAway();
    EXPECT_TRUE(Scenes::FindComponent<AdsResetter>()->IsActive());
    EXPECT_EQ(Time::Scale(), 0.0f) << "the first taps don't count";
    const SceneObject& invitation = *Scenes::FindObject("Services/AdWaiting/Panel/Tap");
    EXPECT_FALSE(invitation.IsActive());
    // Now 5.5 seconds have passed and the invitation to tap appears. The game's time stood still
    // all along, so the resetter must be counting real time.
    world.Run(1.5f);
    EXPECT_TRUE(invitation.IsActive());
    CloseAd();
    world.Run(0.5f);
    EXPECT_EQ(Time::Scale(), 1.0f);
}

// The scene changes right after the closing, with no frame in between, so the result is still
// outstanding when the old scene goes.
TEST_F(AdsManagerTest, ARewardIsPaidAfterItsSceneIsGone)
{
    ContentFiles::Define("Scenes/MissionA", R"({"objects": []})");
    Start();
    world.Run(6.0f);
    Ask();
    world.Run(6.0f);
    CloseAd();
    Scenes::Load("MissionA");
    world.Run(1.0f);
    EXPECT_THAT(results, ElementsAre(AdsResult::Finished));
}

// The callback throws in the middle of EndReward. The next one can be ready only because the
// stored callback was emptied before the call.
TEST_F(AdsManagerTest, AfterAFailureWhileARewardIsPaidTheNextOneIsLoaded)
{
    Start();
    world.Run(6.0f);
    Ads().RunRewardAds([](AdsResult) { throw std::runtime_error("no such item"); }, true);
    world.Run(6.0f);
    CloseAd();
    world.Run(6.0f);
    ExpectError("no such item");
    EXPECT_TRUE(Ads().IsRewardReady(true));
}

// Each case looks one second before and one second after the moment when the next one is due. The
// margin absorbs the frames it takes until a closing is noticed.
TEST_F(AdsManagerTest, FullScreenAdvertisementsKeepTheirDistance)
{
    using enum InterstitialState;
    struct Case
    {
        const char* name;
        const char* neighbours;
        int remoteTime; // that arrives after the start; -1: none
        float watched;  // when a rewarded one is over; 0: none
        float readyAt;  // seconds since the start
    };
    // A late 10 can't replace the 50 from the start, but a late 45 replaces the default of 30. A
    // reward that ends at 25 moves the next interstitial to 25 + 30 = 55. With an interval of 100,
    // 75 seconds would remain anyway, so 100 stands.
    for (const Case& c : {Case{"nothing is set", "", -1, 0.0f, 30.0f},
                          Case{"set at the start", R"("interstitialAdsTime": 50)", 10, 0.0f, 50.0f},
                          Case{"set later", "", 45, 0.0f, 45.0f}, Case{"a reward shortly before", "", -1, 25.0f, 55.0f},
                          Case{"a reward long before", R"("interstitialAdsTime": 100)", -1, 25.0f, 100.0f}})
    {
        SCOPED_TRACE(c.name);
        Start(R"("onThread": false)", c.neighbours);
        // Set only after Start, so the manager hasn't seen it until the signal is raised. A value
        // of -1 changes nothing.
        Neighbours().interstitialAdsTime = c.remoteTime;
        Neighbours().remoteConfigLoaded.Raise({});
        if (c.watched > 0.0f)
        {
            // Asked for 7 seconds before the end: with 25 the request comes at 18 and the closing
            // at 25.
            world.Run(c.watched - 7.0f);
            Ask();
            world.Run(7.0f);
            CloseAd();
        }
        // For a reward at 25 and readiness at 55 this runs 29 seconds, up to 54. Two more lead to
        // 56.
        world.Run(c.readyAt - c.watched - 1.0f);
        EXPECT_EQ(Ads().GetInterstitialState(), Cooldown);
        world.Run(2.0f);
        EXPECT_EQ(Ads().GetInterstitialState(), PaidAdsReady);
        Ads().ShowInterstitial();
        // The cooldown starts with the request, while the advertisement is still on the screen.
        EXPECT_EQ(Ads().GetInterstitialState(), Cooldown);
        EndProgram();
    }
}

// The pace counts from the request at 70 seconds. At 86 only 16 of the 60 have passed, at 131
// there are 61. Counted from the closing at 76 it would be 55, and the last check would fail.
TEST_F(AdsManagerTest, RewardsHaveAPaceOfTheirOwn)
{
    Start(R"("onThread": false)", R"("rewardAdsTime": 60)");
    world.Run(70.0f);
    ASSERT_TRUE(Ads().IsRewardReady(false));
    Ads().RunRewardAds([](AdsResult) {}, false);
    world.Run(6.0f);
    CloseAd();
    world.Run(10.0f);
    EXPECT_FALSE(Ads().IsRewardReady(false));
    EXPECT_TRUE(Ads().IsRewardReady(true));
    world.Run(45.0f);
    EXPECT_TRUE(Ads().IsRewardReady(false));
}

TEST_F(AdsManagerTest, WithoutANetworkOurOwnGamesAreAdvertised)
{
    Device::SetFacts({.hasNetwork = false});
    Start();
    Ads().ToggleBanner(true);
    // Just past the 30 seconds before the first interstitial, so the state isn't Cooldown any
    // more.
    world.Run(31.0f);
    EXPECT_TRUE(Neighbours().hasOwnBanner);
    EXPECT_FALSE(Ads().IsRewardReady(true));
    EXPECT_EQ(Ads().GetInterstitialState(), InterstitialState::DravonAdsReady);
    Ads().ShowInterstitial();
    EXPECT_EQ(Neighbours().ownInterstitials, 1);

    // What failed to load is tried again.
    Device::SetFacts({});
    // Failed loads are tried again every 30 seconds, so 35 include one retry and leave some time
    // for loading.
    world.Run(35.0f);
    EXPECT_TRUE(Ads().IsRewardReady(true));
}

// Being free of ads stops interstitials and the banner, but rewarded ones stay available.
TEST_F(AdsManagerTest, AnAdsFreeWeekEndsAfterSevenDays)
{
    SimulatedClock::Start(DateTime(2030, 6, 1));
    Start();
    Ads().ToggleBanner(true);
    world.Run(31.0f);
    EXPECT_TRUE(Neighbours().hasRoomForBanner);
    Ads().MakeAdsFree();
    world.Run(0.1f);
    EXPECT_FALSE(Neighbours().hasRoomForBanner);
    EXPECT_TRUE(Ads().IsRewardReady(true));
    // The first round checks the day of the purchase and moves on by 6 days, the second checks day
    // 6 and moves on by 1. After the loop it is day 7, and advertisements are back.
    for (const int days : {6, 1})
    {
        EXPECT_EQ(Ads().GetInterstitialState(), InterstitialState::NotAvailable);
        world.Run(4.0f); // until it is saved
        EndProgram();
        SimulatedClock::Advance(days * 86400.0);
        Start();
        // Gets past the cooldown, which would otherwise hide whether the free week is over.
        world.Run(31.0f);
    }
    EXPECT_EQ(Ads().GetInterstitialState(), InterstitialState::PaidAdsReady);
    SimulatedClock::Stop();
}

// The service tells everything twice, yet revenue and each attribute must arrive once. It takes an
// interstitial, because the manager passes only its revenue on to the profile attributes.
TEST_F(AdsManagerTest, EachAdvertisementEarnsOnce)
{
    Start(R"("times": 2)");
    world.Run(31.0f);
    Ads().ShowInterstitial();
    world.Run(6.0f);
    CloseAd();
    world.Run(1.0f);
    EXPECT_EQ(Neighbours().revenues, 1);
    EXPECT_THAT(Neighbours().attributes, ElementsAre("FirstECPM", "FirstECPMCohort"));
    // A value falls to the lower edge of its cohort, so 1.5 becomes 1.4, while 250 already lies on
    // an edge and stays.
    EXPECT_DOUBLE_EQ(ProfileAttributesUpdater::CalculateECPMCohort(7.3), 7.0);
    EXPECT_DOUBLE_EQ(ProfileAttributesUpdater::CalculateECPMCohort(1.5), 1.4);
    EXPECT_DOUBLE_EQ(ProfileAttributesUpdater::CalculateECPMCohort(0.3), 0.2);
    EXPECT_DOUBLE_EQ(ProfileAttributesUpdater::CalculateECPMCohort(250.0), 250.0);
}
