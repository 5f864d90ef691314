#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/RemoteConfig/PrimaryRemoteConfigLoader.h"
#include "Global/Testing/ServicesTest.h"

#include <gmock/gmock.h>

#include <thread>

using testing::ElementsAre;
using testing::IsEmpty;
using Name = RemoteConfigParameterName;

namespace
{
std::vector<std::string> remoteConfigTold;

// Notes what it is told. The service is ready when the test says so, on another thread.
class TestAnalytics final : public Component, public IAnalyticsManager, public IPrimaryAnalyticsManager
{
public:
    void PostResolved() override {}
    void SendEvent(AnalyticsEventType type, std::string_view value) override
    {
        remoteConfigTold.push_back(::ToText(type) + " " + std::string(value));
    }
    void SendEventParams(AnalyticsEventType, std::string_view, const AnalyticsParameters&) override {}
    void SetUserProperty(std::string_view name, std::string_view value) override
    {
        remoteConfigTold.push_back(std::string(name) + " " + std::string(value));
    }
    void SetAnalyticsEnabled(bool enabled) override { remoteConfigTold.push_back(enabled ? "on" : "off"); }

    bool IsInit() const override { return false; }
    void OnPrimaryAnalyticsReady(std::function<void()> listener) override { ready = std::move(listener); }
    void CrashLog(const std::string&) override {}
    void CrashLogException(const std::string&) override {}

    std::function<void()> ready;
};
const ComponentClass<TestAnalytics> analyticsClass{"TestAnalytics"};

// Ends a fetch as it is set, has no value that can be read, and keeps the log.
struct FaultyRemoteService final : IRemoteConfigService, ILogger
{
    void SetDefaults(const Values&, std::function<void()> done) override { done(); }
    void Fetch(std::function<void(const RemoteFetch&)> done) override { done(fetch); }
    void Activate(std::function<void()> done) override { done(); }
    std::string GetValue(const std::string&) const override { return "many"; }
    void Log(std::string_view message) override { log.append(message).append("|"); }
    void LogWarning(std::string_view message) override { Log(message); }
    void LogError(std::string_view message) override { Log(message); }

    RemoteFetch fetch;
    std::string log;
};

class RemoteConfigManagerTest : public ServicesTest, public Tracked
{
protected:
    void Start(const std::string& file)
    {
        remoteConfigTold.clear();
        ContentFiles::Define("Config/RemoteConfig", file);
        StartServices(LoadSceneManager + R"(, "MainThreadExecutor", "TestAnalytics", "FileRemoteConfigService",
            "RemoteConfigManager")");
        Config().AddListener<OnLoadRemoteConfigEvent>(this, &RemoteConfigManagerTest::OnLoad, EventContextType::Global);
    }
    void BecomeReady()
    {
        std::thread(Bean<TestAnalytics>().ready).join();
        world.Run(0.1f);
    }
    void OnLoad(const OnLoadRemoteConfigEventParametrs&) { remoteConfigTold.push_back("loaded"); }
    IRemoteConfigManager& Config() { return Bean<IRemoteConfigManager>(); }
};
}

TEST_F(RemoteConfigManagerTest, RemoteValuesTakeThePlaceOfTheDefaults)
{
    Start(R"({"AudienceNumber": 12, "RewardAdsTime": "ninety", "HighQualityFPSThreshold": " 33,25 ",
              "EnableAnalytics": false, "GameplayStatusUpdateTime": [60], "AudienceName": "early", "Unknown": 1})");
    EXPECT_EQ(Config().GetLongValue(Name::AudienceNumber), -1);
    EXPECT_TRUE(Config().GetBoolValue(Name::EnableAnalytics));
    EXPECT_EQ(Config().GetLongValue(Name::MobHealth), 1);
    EXPECT_EQ(Config().GetDoubleValue(Name::AudienceNumber), 1.0) << "of another type";
    world.Run(0.1f);
    EXPECT_THAT(remoteConfigTold, IsEmpty());

    BecomeReady();
    ExpectError("Config/RemoteConfig: RewardAdsTime: must be a whole number");
    ExpectError("Config/RemoteConfig: GameplayStatusUpdateTime: must be a whole number");
    ExpectError("Config/RemoteConfig: Unknown: there is no such setting");
    EXPECT_THAT(remoteConfigTold, ElementsAre("off", "AudienceNumber 12", "audience_number 12", "loaded"));
    EXPECT_EQ(Config().GetLongValue(Name::AudienceNumber), 12);
    EXPECT_EQ(Config().GetLongValue(Name::RewardAdsTime), -1) << "cannot be read";
    EXPECT_EQ(Config().GetLongValue(Name::GameplayStatusUpdateTime), 180) << "a list";
    EXPECT_EQ(Config().GetDoubleValue(Name::HighQualityFPSThreshold), 33.25);
    EXPECT_EQ(Config().GetStringValue(Name::AudienceName), "early");
}

TEST_F(RemoteConfigManagerTest, TheDefaultsStayWhenNothingCanBeFetched)
{
    Start("{\"AudienceNumber\": 12");
    BecomeReady();
    ExpectError("Config/RemoteConfig");
    EXPECT_THAT(remoteConfigTold, IsEmpty());
    EXPECT_EQ(Config().GetLongValue(Name::AudienceNumber), -1);
}

TEST_F(RemoteConfigManagerTest, TheLoaderTellsHowItFared)
{
    using enum RemoteFetch::Ending;
    using Status = RemoteFetchStatus;
    const DateTime noon(2030, 6, 1, 12);
    const std::pair<RemoteFetch, std::string> cases[] = {
        {{Canceled, Status::Pending}, "Fetch canceled.|Latest Fetch call still pending.|"},
        {{Faulted, Status::Failure}, "Fetch encountered an error.|Fetch failed for unknown reason|"},
        {{Faulted, Status::Throttled, noon},
         "Fetch encountered an error.|Fetch throttled until " + noon.ToText() + "|"},
        {{},
         "Fetch completed successfully!|Remote data loaded and ready.|Fail parse HighQualityFPSThreshold|"
         "Remote config error while parsing RewardAdsTime, with value: many to type Long exception:\n"
         "It is no value of that type|"}};
    Start("{}");
    for (const auto& [fetch, log] : cases)
    {
        FaultyRemoteService service;
        service.fetch = fetch;
        RemoteConfigParameter parameters[] = {{Name::HighQualityFPSThreshold, 1.0},
                                              {Name::RewardAdsTime, int64_t{1}},
                                              {Name::TimeServiceAccessToken, ""}};
        PrimaryRemoteConfigLoader loader(Bean<TestAnalytics>(), service, Bean<IMainThreadExecutor>(), service);
        loader.StartLoadRemoteConfig({}, [&] { loader.ReadConfig(parameters); });
        BecomeReady();
        EXPECT_EQ(service.log, log);
    }
}
