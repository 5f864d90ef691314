#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace
{
// Keeps what it is told, and has nothing against counting.
class TrackingListener final : public Component,
                               public IAnalyticsManager,
                               public IDravonProfileAnalyticsManager,
                               public IRemoteConfigManager,
                               public IGameModeManager
{
public:
    void PostResolved() override {}
    void SendEvent(AnalyticsEventType type, std::string_view) override { events.push_back(type); }
    void SendEventParams(AnalyticsEventType type, std::string_view, const AnalyticsParameters& parameters) override
    {
        reports.emplace_back(type, parameters);
    }
    void SetUserProperty(std::string_view, std::string_view) override {}
    void SetAnalyticsEnabled(bool) override {}

    bool IsInit() const override { return true; }
    void ReportUserProfileAttribute(const std::string&, const AttributeValue&) override {}
    void ReportRevenue(const RevenueReport&) override {}

    int64_t GetLongValue(RemoteConfigParameterName) const override { return 5; } // too often: becomes 20
    double GetDoubleValue(RemoteConfigParameterName) const override { return 0.0; }
    std::string GetStringValue(RemoteConfigParameterName) const override { return {}; }
    bool GetBoolValue(RemoteConfigParameterName name) const override
    {
        return name == RemoteConfigParameterName::EnableCurrentTracking;
    }
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}

    void ContinueGame() override {}
    bool IsGameModeReady(std::string_view) override { return true; }
    void RunGameMode(std::string_view, const std::optional<ArrivalPoint>&) override {}
    const std::optional<ArrivalPoint>& GetArrivalPoint() const override { return arrivalPoint; }
    const std::string& CurrentGameMode() const override { return gameMode; }

    std::vector<AnalyticsEventType> events;
    std::vector<std::pair<AnalyticsEventType, AnalyticsParameters>> reports;
    std::string gameMode = "GlobalGame";
    std::optional<ArrivalPoint> arrivalPoint;
};
const ComponentClass<TrackingListener> listenerClass{"TrackingListener"};

class GameplayTrackingTest : public ServicesTest
{
protected:
    void Start(int playedBefore, const std::string& gameMode = "GlobalGame")
    {
        for (const char* scene : {"MissionA", "LocationA"})
            ContentFiles::Define("Scenes/" + std::string(scene), R"({"objects": []})");
        StartServices(LoadSceneManager + "," + Preferences + R"(, "TrackingListener")");
        Bean<IPreferenceManager>().SaveValue("TotalPlayTime", playedBefore);
        world.Run(4.0f); // until it is saved
        EndProgram();
        StartServices(LoadSceneManager + "," + Preferences + R"(, "TrackingListener", "GameplayTrackingManager")");
        Listener().gameMode = gameMode;
        Bean<ILoadSceneManager>().LoadScene("MissionA", SceneLoadMode::Additive, true);
        world.Run(3.0f);
    }
    TrackingListener& Listener() { return Bean<TrackingListener>(); }
    IGameplayTrackingManager& Tracking() { return Bean<IGameplayTrackingManager>(); }
};
}

TEST_F(GameplayTrackingTest, TellsEachLengthOfPlayOnce)
{
    using enum AnalyticsEventType;
    struct Case
    {
        int before; // seconds played in earlier runs
        std::vector<AnalyticsEventType> events;
    };
    for (const Case& c :
         {Case{30, {TimeInGame20s, TimeInGame1m}}, Case{59, {TimeInGame1m, TimeInGame20s}}, Case{60, {TimeInGame20s}},
          Case{170, {TimeInGame3m, TimeInGame20s}}, Case{200000, {TimeInGame20s}}})
    {
        SCOPED_TRACE(c.before);
        Start(c.before);
        world.Run(40.0f);
        EXPECT_EQ(Listener().events, c.events);
        EXPECT_NEAR(static_cast<double>(Tracking().GetTotalPlayTime().count()), c.before + 42, 2.0);
        EndProgram();
    }
}

TEST_F(GameplayTrackingTest, ReportsWhatWasCountedSinceTheLastReport)
{
    Start(100);
    Listener().reports.clear();
    Tracking().TrackEvent(TrackingId::Kick, 2);
    Tracking().TrackEvent(TrackingId::Kick, 1);
    Tracking().TrackEvent(TrackingId::PoliceVehicleDestroyed, 1);
    Tracking().PlayerPosition({2.5f, 0.0f, -2.5f});
    world.Run(20.0f);
    ASSERT_EQ(Listener().reports.size(), 3u);
    const auto& [status, values] = Listener().reports[0];
    EXPECT_EQ(status, AnalyticsEventType::GamePlayStatus);
    EXPECT_EQ(values[0].first, "time");
    EXPECT_THAT(values[1], testing::Pair("posX", AnalyticsValue(2.0f)));
    EXPECT_THAT(values[2], testing::Pair("posZ", AnalyticsValue(-2.0f)));
    EXPECT_THAT(Listener().reports[1].second, testing::Contains(testing::Pair("Kick", AnalyticsValue(3))));
    EXPECT_THAT(Listener().reports[2].second, testing::Contains(testing::Key("PoliceVehicleDestroyed)")));

    Listener().reports.clear();
    world.Run(20.0f);
    EXPECT_EQ(Listener().reports.size(), 1u) << "nothing new to count";
}

TEST_F(GameplayTrackingTest, TheTutorialDoesNotCount)
{
    Start(100, "Tutorial");
    world.Run(30.0f);
    EXPECT_EQ(Tracking().GetTotalPlayTime().count(), 100);
    EXPECT_THAT(Listener().events, IsEmpty());

    auto& timed = Bean<ITimedAnalyticManager>();
    timed.SendEvent(AnalyticsEventType::ShopOpen, {}, {{"level", 2}});
    EXPECT_THAT(Listener().reports, ElementsAre(Pair(AnalyticsEventType::ShopOpen,
                                                     UnorderedElementsAre(Pair("time", AnalyticsValue(100)),
                                                                          Pair("level", AnalyticsValue(2))))));
    EXPECT_THROW(timed.SendEvent(AnalyticsEventType::ShopOpen, {}, {{"time", 2}}), std::invalid_argument);
}
