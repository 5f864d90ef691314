#include "Common/EventController/EventController.h"
#include "Engine/Time/Time.h"
#include "Global/RequestManager/IRequestManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/TimeManager/ITimeManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"

namespace
{
// Answers at once with the time that the test sets.
class TestRequests final : public Component, public IRequestManager
{
public:
    void GetServerTimeRequest(std::function<void(const GetTimeResponse&)> callback, EventContextType) override
    {
        ++requests;
        GetTimeResponse response;
        response.httpCode = message ? 200 : 500;
        response.message = message;
        callback(response);
    }
    bool IsInitialized() const override { return true; }
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}

    int requests = 0;
    int64_t message = 0;
};
const ComponentClass<TestRequests> requestsClass{"TestRequests"};

class Changer final : public Component, public ITimeScaleChanger
{
};
const ComponentClass<Changer> changerClass{"TestChanger"};

class TimeManagerTest : public ServicesTest
{
protected:
    TimeManagerTest() { SimulatedClock::Start(DateTime(2030, 6, 1)); }
    ~TimeManagerTest() override { SimulatedClock::Stop(); }

    void Play(double seconds)
    {
        for (; seconds > 0.0; seconds -= 0.25)
            world.RunFrame(0.25f);
    }
};
}

TEST_F(TimeManagerTest, AsksTheServerNowAndThen)
{
    StartServices(R"("TestRequests", "TimeManager")");
    auto& server = Bean<TestRequests>();
    auto& manager = Bean<ITimeManager>();
    DateTime time;

    Play(2);
    EXPECT_EQ(server.requests, 0);
    Play(2);
    EXPECT_EQ(server.requests, 1);
    EXPECT_FALSE(manager.GetServerTime(time));
    Play(58);
    EXPECT_EQ(server.requests, 1);
    server.message = DateTime(2040, 1, 1).ToUnixMilliseconds();
    Play(3);
    EXPECT_EQ(server.requests, 2) << "a minute after a failure";
    ASSERT_TRUE(manager.GetServerTime(time));
    EXPECT_EQ(time.Year(), 2040);
    Play(1790);
    EXPECT_EQ(server.requests, 2);

    // The last answer counts for 45 minutes.
    server.message = 0;
    Play(900);
    ASSERT_TRUE(manager.GetServerTime(time));
    EXPECT_NEAR((time - DateTime(2040, 1, 1)).TotalSeconds(), 2690.0, 5.0);
    Play(15);
    EXPECT_FALSE(manager.GetServerTime(time));
    EXPECT_EQ(time, DateTime());
}

TEST_F(TimeManagerTest, TheDeviceClockCannotTurnTheServerTime)
{
    StartServices(R"("TestRequests", "TimeManager")");
    Bean<TestRequests>().message = DateTime(2040, 1, 1).ToUnixMilliseconds();
    Play(4);
    DateTime time;
    SimulatedClock::Advance(1e6);
    ASSERT_TRUE(Bean<ITimeManager>().GetServerTime(time));
    EXPECT_EQ(time, DateTime(2040, 1, 1, 0, 45));
    SimulatedClock::Advance(-2e6);
    ASSERT_TRUE(Bean<ITimeManager>().GetServerTime(time));
    EXPECT_EQ(time, DateTime(2040, 1, 1));
}

TEST_F(TimeManagerTest, TimeRunsWhenNobodyHoldsIt)
{
    StartServices(LoadSceneManager + R"(, "TimeScaleManager")");
    auto& manager = Bean<ITimeScaleManager>();
    auto& first = SceneObject::Create("First").Add<Changer>();
    auto& second = SceneObject::Create("Second").Add<Changer>();

    manager.Pause(first);
    manager.Pause(first);
    manager.ReduceTimeScale(second);
    EXPECT_EQ(Time::Scale(), 0.5f) << "the last one decides";
    EXPECT_TRUE(manager.IsPause());
    manager.ReduceTimeScale(second);
    manager.Resume(first);
    manager.Resume(second);
    EXPECT_EQ(Time::Scale(), 0.5f) << "slowed twice, resumed once";
    manager.Resume(second);
    EXPECT_EQ(Time::Scale(), 1.0f);
    EXPECT_FALSE(manager.IsPause());

    manager.ReduceTimeScale(second);
    manager.Pause(first);
    EXPECT_EQ(Time::Scale(), 0.0f);
    manager.Resume(first);
    EXPECT_EQ(Time::Scale(), 0.5f) << "a pause ends, also in slow motion";
    manager.Resume(second);

    manager.Pause(first);
    first.Object().DestroyNow();
    manager.Resume(second);
    EXPECT_EQ(Time::Scale(), 1.0f) << "the one who paused is gone";
}

TEST_F(TimeManagerTest, AnUnloadedSceneLetsGoOfTheTime)
{
    StartServices(LoadSceneManager + R"(, "TimeScaleManager")");
    ContentFiles::Define("Scenes/LocationA", R"({"objects": [{"name": "A", "components": ["TestChanger"]}]})");
    Scenes::Load("LocationA", SceneLoadMode::Additive);
    world.RunFrame(0.0f);
    Bean<ITimeScaleManager>().Pause(*Scenes::Find("LocationA")->FindComponent<Changer>());
    Scenes::Unload("LocationA");
    world.RunFrame(0.0f);
    EXPECT_EQ(Time::Scale(), 1.0f);
}
