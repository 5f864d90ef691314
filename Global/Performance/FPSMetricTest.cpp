/*
 * Drives the counter, the metric and the label with frames of chosen lengths and checks what they
 * record, send and show. Start builds the services with NotedAnalytics in place of real analytics,
 * so the tests can read the events back. RunFrames then supplies the time that the measuring
 * depends on.
 */
#include "Engine/Device/Device.h"
#include "Engine/Window/Screen.h"
#include "Global/Performance/DebugFps.h"
#include "Global/Performance/FPSCounter.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/QuietAnalytics.h"
#include "Global/Testing/QuietTutorial.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
// Keeps the types of the events in the order sent, and the last average_fps. An average of -1
// means that none was reported.
class NotedAnalytics final : public Component, public QuietAnalytics
{
public:
    void SendEvent(AnalyticsEventType type, std::string_view) override { events.push_back(type); }
    void SendEventParams(AnalyticsEventType type, std::string_view, const AnalyticsParameters& parameters) override
    {
        events.push_back(type);
        for (const auto& [name, value] : parameters)
            if (name == "average_fps")
                average = std::get<int>(value);
    }

    std::vector<AnalyticsEventType> events;
    int average = -1;
};
const ComponentClass<NotedAnalytics> fpsAnalyticsClass{"NotedAnalytics", Singleton};

class FPSMetricTest : public ServicesTest
{
protected:
    // The facts are shared by the whole program, so a platform set by one test would reach the
    // next.
    ~FPSMetricTest() override { Device::SetFacts({}); }

    void RunFrames(int count, float seconds)
    {
        for (int i = 0; i < count; ++i)
            world.RunFrame(seconds);
    }

    // The metric begins after 1 second and takes 2 intervals, at most 120 frames, so 300 frames of
    // 20 ms cover it.
    void Start()
    {
        StartServices(
            Preferences + (", " + LoadSceneManager) +
                R"(, "NotedAnalytics",
                          {"class": "QualityManager", "configs": [{"class": "QualityConfig"}], "defaultConfigIndex": 0})",
            R"({"components": ["FPSCounter", {"class": "FPSMetricManager", "startTime": 1, "testTimeInterval": 2}]})");
    }
};
}

TEST_F(FPSMetricTest, IntervalsTellSlownessFromSpikes)
{
    const struct
    {
        float frame;
        float lastFrame;
        int average;
        int spikes;
        // These are figures of the second interval, or of both for the counts. A rate of 32 lies
        // between 30 and 45, so one of two intervals is a drawdown. A last frame of 0.25 s is a
        // rate of 4, below 5, so a spike. A rate of 25 is below 30, also a spike.
        float drawdowns;
    } cases[] = {{1 / 32.0f, 1 / 32.0f, 32, 0, 0.5f}, {1 / 64.0f, 0.25f, 63, 1, 0.0f}, {0.0399f, 0.0399f, 25, 1, 0.0f}};
    for (const auto& [frame, lastFrame, average, spikes, drawdowns] : cases)
    {
        LoadScene(R"({"objects": [{"name": "Counter", "FPSCounter": {}}]})");
        auto& counter = *Scenes::FindComponent<FPSCounter>();
        counter.StartCounter(2, 45, 5, 30);
        // Runs out the first interval at a harmless rate of 64, so that the next 60 frames make up
        // exactly the second.
        while (counter.GetTestFps().empty())
            world.RunFrame(1 / 64.0f);
        RunFrames(59, frame);
        RunFrames(1, lastFrame);
        ASSERT_EQ(counter.GetTestFps().size(), 2u);
        EXPECT_EQ(counter.GetTestFps().back().Avg, average);
        EXPECT_EQ(counter.SpikesFpsCount(), spikes);
        EXPECT_EQ(counter.DrawdownResultRatio(), drawdowns);
        EXPECT_FALSE(counter.IsTestFinished());
        // The counter notes its end on the frame after the last interval.
        RunFrames(1, frame);
        EXPECT_TRUE(counter.IsTestFinished());
    }
}

TEST_F(FPSMetricTest, ReportsOnceAndSavesThePhonesBatteryThen)
{
    Device::SetFacts({.platform = DevicePlatform::Android});
    Start();
    RunFrames(300, 1 / 50.0f);
    const std::vector expected{AnalyticsEventType::FNormal20p, AnalyticsEventType::FPS};
    EXPECT_EQ(Bean<NotedAnalytics>().events, expected);
    EXPECT_EQ(Bean<NotedAnalytics>().average, 50);
    // The battery saver has halved the rate that the desktop test below still finds at 60.
    EXPECT_EQ(Screen::TargetFrameRate(), 30.0f);

    // Stands for a second launch: the saved preference outlives the program, so nothing is sent
    // again.
    EndProgram();
    Start();
    RunFrames(300, 1 / 50.0f);
    EXPECT_TRUE(Bean<NotedAnalytics>().events.empty());
}

// No platform is set here, and the default facts count as a desktop.
TEST_F(FPSMetricTest, ADesktopGoesOnAtFullSpeed)
{
    Start();
    RunFrames(300, 1 / 50.0f);
    EXPECT_EQ(Bean<NotedAnalytics>().average, 50);
    EXPECT_EQ(Screen::TargetFrameRate(), 60.0f);
}

TEST_F(FPSMetricTest, TheLabelIsColoured)
{
    LoadScene(R"({"objects": [{"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Label", "Text": {}, "DebugFps": {"label": "Canvas/Label"}}]}]})");
    const Text& label = *Scenes::FindComponent<Text>();
    // Powers of two have exact frame lengths in binary, so the shown rates come out without
    // rounding errors.
    for (const auto& [rate, colour] : {std::pair(8.0f, "#ff0000ff"), {16.0f, "#ffFF00ff"}, {32.0f, "#00FF00ff"}})
    {
        // Even at a rate of 32 this lasts 1.875 s, several updates of half a second, so frames of
        // the previous rate have left the mean by the end.
        RunFrames(60, 1.0f / rate);
        EXPECT_EQ(label.GetText(), fmt::format("<color={}>{:.2f} FPS</color> ", colour, rate));
    }
}
