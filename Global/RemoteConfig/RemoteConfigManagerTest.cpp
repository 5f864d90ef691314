#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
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
    void CrashLogException(const std::string&) override {}

    std::function<void()> ready;
};
const ComponentClass<TestAnalytics> analyticsClass{"TestAnalytics"};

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
              "EnableAnalytics": false, "AudienceName": "early", "Unknown": [1]})");
    EXPECT_EQ(Config().GetLongValue(Name::AudienceNumber), -1);
    EXPECT_TRUE(Config().GetBoolValue(Name::EnableAnalytics));
    EXPECT_EQ(Config().GetLongValue(Name::MobHealth), 1);
    EXPECT_EQ(Config().GetDoubleValue(Name::AudienceNumber), 1.0) << "of another type";
    world.Run(0.1f);
    EXPECT_THAT(remoteConfigTold, IsEmpty());

    BecomeReady();
    EXPECT_THAT(remoteConfigTold, ElementsAre("off", "AudienceNumber 12", "audience_number 12", "loaded"));
    EXPECT_EQ(Config().GetLongValue(Name::AudienceNumber), 12);
    EXPECT_EQ(Config().GetLongValue(Name::RewardAdsTime), -1) << "cannot be read";
    EXPECT_EQ(Config().GetLongValue(Name::GameplayStatusUpdateTime), 180) << "not set";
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
