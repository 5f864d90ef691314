#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Device/Device.h"
#include "Engine/Services/SimulatedAnalyticsService.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/Testing/ServicesTest.h"

#include <atomic>
#include <thread>

namespace
{
class PrimaryAnalyticsManagerTest : public ServicesTest
{
protected:
    ~PrimaryAnalyticsManagerTest() override { AnalyticsService::Set(nullptr); }

    void Start(SimulatedAnalyticsService& service)
    {
        AnalyticsService::Set(&service);
        StartServices(R"("SharedPreferencesManager", "PrimaryAnalyticsManager")");
        Bean<IPrimaryAnalyticsManager>().OnPrimaryAnalyticsReady([this] { ++calls; });
    }

    std::atomic<int> calls = 0;
};
}

TEST_F(PrimaryAnalyticsManagerTest, ListenersAreCalledOnceHoweverTheServiceAnswers)
{
    SimulatedAnalyticsService late({.seconds = 0.02f, .times = 2});
    auto silence = late.Silence();
    Start(late);
    EXPECT_EQ(calls, 0);
    silence.unlock();
    late.WaitForLateAnswers();
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(Bean<IPrimaryAnalyticsManager>().IsInit());
    Bean<IPrimaryAnalyticsManager>().OnPrimaryAnalyticsReady([this] { ++calls; });
    EXPECT_EQ(calls, 2);
}

TEST_F(PrimaryAnalyticsManagerTest, WithoutTheServiceNobodyIsCalled)
{
    SimulatedAnalyticsService missing({}, false);
    Start(missing);
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(Bean<IPrimaryAnalyticsManager>().IsInit());
}

TEST_F(PrimaryAnalyticsManagerTest, CrashReportsReachOnlyAServiceThatIsReady)
{
    for (const bool isAvailable : {false, true})
    {
        SimulatedAnalyticsService service({}, isAvailable);
        Start(service);
        Bean<IPrimaryAnalyticsManager>().CrashLog("line");
        Bean<IPrimaryAnalyticsManager>().CrashLogException("failure");
        EndProgram();
        EXPECT_EQ(service.Told().size(), isAvailable ? 2u : 0u);
    }
}

TEST_F(PrimaryAnalyticsManagerTest, CollectsOnlyWithConsentWhereTheLawMayWantIt)
{
    using namespace PrivacyPolicyKeysContainer;
    const auto collects = [this](const char* consents)
    {
        Device::SetSystemPreference("IABTCF_PurposeConsents", consents);
        SimulatedAnalyticsService service;
        Start(service);
        EndProgram();
        return service.Collects().value();
    };
    EXPECT_FALSE(collects("1111111110")) << "nobody knows the law";
    PrivacyPolicyPrefs::SetBool(EuropeanUserKey, true);
    EXPECT_FALSE(collects("1111111110"));
    EXPECT_TRUE(collects("1111111111"));
    PrivacyPolicyPrefs::SetBool(EuropeanUserKey, false);
    EXPECT_TRUE(collects(""));
}
