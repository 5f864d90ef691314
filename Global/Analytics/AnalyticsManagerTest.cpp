/*
 * Tests the path of an event from the manager through the table to an adapter, and the services
 * behind it. The fixture runs on a simulated clock and starts the services from a small table;
 * DummyAnalyticsAdapter then keeps what arrives, and Told reads it. Other tests put in a service
 * that answers late, count the requests that reach a local server, or look through the log. The
 * order of the expected texts matters, as ElementsAre compares them one by one.
 */
#include "Engine/Services/ProfileService.h"
#include "Engine/Services/ReportPost.h"
#include "Engine/Services/SimulatedAnalyticsService.h"
#include "Engine/Testing/TestServer.h"
#include "Global/Analytics/DummyAnalyticsAdapter.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/TimeManager/ITimeManager.h"

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace
{
// Reads the time from DateTime, so that the simulated clock can move the days on which the
// retention events depend. The rest of the interface does nothing here.
class AnalyticsClock final : public Component, public ITimeManager
{
public:
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    DateTime GetCurrentDateTime() const override { return DateTime::Now(); }
    double GetCurrentUTCUnixMilliseconds() const override
    {
        return static_cast<double>(DateTime::UtcNow().ToUnixMilliseconds());
    }
    bool GetServerTime() const override { return false; }
    bool GetServerTime(DateTime&) const override { return false; }
};
const ComponentClass<AnalyticsClock> analyticsClockClass{"AnalyticsClock"};

class AnalyticsManagerTest : public ServicesTest
{
protected:
    // A fixed start makes the days counted in the tests independent of the real date.
    AnalyticsManagerTest() { SimulatedClock::Start(DateTime(2030, 6, 1, 12)); }
    ~AnalyticsManagerTest() override
    {
        SimulatedClock::Stop();
        // A test may have set a service that is local to it and already gone by now, so the
        // pointer must not stay.
        AnalyticsService::Set(nullptr);
    }

    // The rows cover the special cases: QuestStart has texts that need cleaning and cutting,
    // ShopOpen has no name for its value, and RateUs has no event name. FPS has no row at all.
    void Start(const std::string& adapter = "DummyAnalyticsAdapter")
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(, "AnalyticsClock", "SharedPreferencesManager",
            "PrimaryAnalyticsManager", "DravonProfileAnalyticsManager", ")" +
                      adapter + R"(", {"class": "AnalyticsManager", "analyticsEvents": {"class": "AnalyticsEvents",
            "events": [
                {"type": "SessionStart", "eventName": "ss"}, {"type": "RetentionDay0", "eventName": "r0"},
                {"type": "RetentionDay7", "eventName": "r7"}, {"type": "RetentionUserReturn", "eventName": "ru"},
                {"type": "QuestStart", "eventName": " Q-s x", "valueName": "much-too-long-a-name", "value": "of"},
                {"type": "ShopOpen", "eventName": "so"}, {"type": "RateUs"}]}})");
    }

    // Empties the log as it reads, so each call gives only what came since the last one. The
    // adapter's own name is cut off: "DummyAnalyticsAdapter: ss" becomes "ss".
    static std::vector<std::string> Told()
    {
        std::vector<std::string> told;
        for (std::string line : std::exchange(DummyAnalyticsAdapter::LogList, {}))
            told.push_back(line.substr(line.find(": ") + 2));
        return told;
    }
};
}

TEST_F(AnalyticsManagerTest, NamesEventsAsTheTableSays)
{
    Start();
    // Drops what the start itself has sent.
    Told();
    auto& analytics = Bean<IAnalyticsManager>();
    analytics.SendEvent(AnalyticsEventType::QuestStart, "M12");
    analytics.SendEvent(AnalyticsEventType::ShopOpen, "lost");
    analytics.SendEventParams(AnalyticsEventType::ShopOpen, "kept", {{"b", "x"}, {"a", 1}});
    analytics.SendEventParams(AnalyticsEventType::ShopOpen, "k", 5);
    // Goes straight to the adapter, past the table. The number 0 becomes the text "0", which isn't
    // empty, so the value is logged.
    Scenes::FindObject("Services")->Get<IAnalyticsAdapter>()->SendEvent("lv", "", 0);
    analytics.SendEvent(AnalyticsEventType::RateUs);
    analytics.SendEvent(AnalyticsEventType::Disabled);
    // Disabled is let through without a row, but any other type needs one.
    EXPECT_THROW(analytics.SendEvent(AnalyticsEventType::FPS), std::out_of_range);
    analytics.SetAnalyticsEnabled(false);
    analytics.SendEvent(AnalyticsEventType::ShopOpen);
    analytics.SetUserProperty("name", "value");
    // "much-too-long-a-name" loses its dashes and is cut to ten characters, and "of" from the row
    // goes before "M12". Parameters keep the order of the call, b before a. RateUs, Disabled, FPS
    // and the two calls after switching off leave no trace.
    EXPECT_THAT(Told(),
                ElementsAre("Qs, muchtoolon, ofM12", "so", "so, , kept\nb = x\na = 1\n", "so, , \nk = 5\n", "lv, , 0"));
}

TEST_F(AnalyticsManagerTest, TellsWhenPlayersComeBack)
{
    // Ends the program and starts it again the given number of days later, with the preferences
    // kept between the two.
    const auto toldAfter = [this](int days)
    {
        world.Run(4.0f); // until it is saved
        EndProgram();
        SimulatedClock::Advance(days * 86400.0);
        Start();
        return Told();
    };
    Start();
    EXPECT_THAT(Told(), ElementsAre("ss", HasSubstr("ulmek_open_time"), "r0"));
    // Day 0 has been sent already, so only the session start is left.
    EXPECT_THAT(toldAfter(0), ElementsAre("ss"));
    EXPECT_THAT(toldAfter(3), ElementsAre("ss", "ru"));
    // The days add up: 3 and then 4 make day 7, which has an event of its own besides the return.
    EXPECT_THAT(toldAfter(4), ElementsAre("ss", "r7", "ru"));
}

TEST_F(AnalyticsManagerTest, EventsWaitForTheServiceInTheirOrder)
{
    SimulatedAnalyticsService late({.seconds = 0.05f});
    AnalyticsService::Set(&late);
    // While this lock is held the service stays silent, so what is sent during the start has to
    // wait.
    auto silence = late.Silence();
    Start("PrimaryAnalyticsAdapter");
    EXPECT_THAT(late.Told(), ElementsAre());
    silence.unlock();
    late.WaitForLateAnswers();
    // The adapter is started before the first event, so the two properties that don't come from
    // AnalyticsManager stand before "ss".
    EXPECT_THAT(late.Told(), ElementsAre("dravon_user_id", "sign_up_method", "ss", "ulmek_open_time", "r0"));
}

TEST(ReportPostTest, SendsOnlyWithConsentAndAnAddress)
{
    // Atomic, because the server may count on another thread than the one that waits.
    std::atomic<int> requests = 0;
    TestServer server(
        [&](const std::string&)
        {
            ++requests;
            return Answer("200 OK", "");
        });
    // Sends one event before consent is set and one after, then returns the number of requests.
    // With consent and an address just one of the two is expected.
    const auto requestsOf = [&](const std::string& address, bool hasConsent)
    {
        requests = 0;
        ReportPost post({.address = address, .key = "secret"});
        post.Send("event", "before anybody was asked", {});
        post.SetConsent(hasConsent);
        post.Send("event", "name", {{"value", 1.5}});
        // Counted in steps of 5 milliseconds: up to 20 seconds for a request that must come, 0.2
        // seconds where none should. The loop ends with the first request.
        const int patience = hasConsent && !address.empty() ? 4000 : 40; // what must come may take its time
        for (int i = 0; i < patience && requests == 0; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return requests.load();
    };
    EXPECT_EQ(requestsOf(server.url, true), 1);
    EXPECT_EQ(requestsOf(server.url, false), 0);
    EXPECT_EQ(requestsOf("", true), 0);
}

// The three values set here must show up in the log, while the fields left out are expected to be
// false.
TEST_F(AnalyticsManagerTest, TheProfileServiceStartsAsDesignersSetIt)
{
    ReportPost::isLogged = true;
    StartServices(R"("SharedPreferencesManager",
        {"class": "DravonProfileAnalyticsManager", "sessionTimeoutSec": 45, "logs": true, "statisticsSending": false})");
    // The switch is shared by all posts, so it is turned back before other tests run.
    ReportPost::isLogged = false;
    EXPECT_THAT(lines, Contains(HasSubstr("exceptionsReporting=false sessionTimeoutSec=45 locationTracking=false "
                                          "logs=true handleFirstActivationAsUpdate=false statisticsSending=false")));
}

TEST_F(AnalyticsManagerTest, TheLogNeverNamesThePlayer)
{
    ReportPost::isLogged = true;
    ReportPost({}).Send("property", "dravon_user_id", {{"dravon_user_id", "4711"}, {"level", int64_t{3}}});
    ReportPost::isLogged = false;
    // Shows that the line was logged at all; without this, the check below would also pass on an
    // empty log.
    EXPECT_THAT(lines, Contains(HasSubstr("level=3")));
    EXPECT_THAT(lines, Not(Contains(HasSubstr("4711"))));
}
