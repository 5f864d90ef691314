#include "Global/Testing/ServicesTest.h"
#include "Global/Threads/IExternalThreadExecuter.h"
#include "Global/Threads/IMainThreadExecutor.h"

#include <gmock/gmock.h>

#include <condition_variable>
#include <mutex>

using testing::ElementsAre;

namespace
{
// What happened, noted on any thread.
class ThreadsDiary
{
public:
    void Note(const std::string& entry)
    {
        const std::scoped_lock lock(mutex);
        entries.push_back(entry);
        changed.notify_all();
    }
    std::vector<std::string> WaitFor(size_t count)
    {
        std::unique_lock lock(mutex);
        changed.wait_for(lock, std::chrono::seconds(20), [&] { return entries.size() >= count; });
        return entries;
    }
    void Clear() { entries.clear(); }

private:
    std::mutex mutex;
    std::condition_variable changed;
    std::vector<std::string> entries;
};

class ThreadsTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        StartServices(LoadSceneManager + R"(, "MainThreadExecutor", "ExternalThreadExecuter")");
        ContentFiles::Define("Scenes/LocationA", R"({"objects": []})");
        Scenes::Load("LocationA", SceneLoadMode::Additive);
        world.RunFrame(0.0f);
    }

    void UnloadAScene()
    {
        Scenes::Unload("LocationA");
        world.RunFrame(0.0f);
    }

    ThreadsDiary diary;
};
}

TEST_F(ThreadsTest, FiveActionsRunInAFrameThoseOfTheSceneFirst)
{
    auto& executor = Bean<IMainThreadExecutor>();
    for (int i = 0; i < 2; ++i)
        executor.RunGlobal([&] { diary.Note("global"); }, {"Test", 1});
    for (int i = 0; i < 7; ++i)
        executor.Run([&] { diary.Note("scene"); });
    world.RunFrame(0.0f);
    EXPECT_THAT(diary.WaitFor(5), ElementsAre("scene", "scene", "scene", "scene", "scene"));
    diary.Clear();
    world.RunFrame(0.0f);
    EXPECT_THAT(diary.WaitFor(4), ElementsAre("scene", "scene", "global", "global"));
}

TEST_F(ThreadsTest, AFailedActionIsNamedAndTheOthersFollow)
{
    auto& executor = Bean<IMainThreadExecutor>();
    executor.RunGlobal([] { throw std::runtime_error("no answer"); }, {"RadioManager", 12});
    executor.RunGlobal([&] { diary.Note("next"); }, {"Test", 1});
    world.RunFrame(0.0f);
    ExpectError("no answer RadioManager Line index: 12 TimeGame: 0 \n Scenes: \nMenu");
    world.RunFrame(0.0f);
    EXPECT_THAT(diary.WaitFor(1), ElementsAre("next"));
}

TEST_F(ThreadsTest, ASceneUnloadDropsJobsOfTheScene)
{
    auto& worker = Bean<IExternalThreadExecuter>();
    std::mutex gate;
    gate.lock();
    worker.Run(
        [&](const ExecuteInfo& info)
        {
            diary.Note("running");
            const std::scoped_lock opened(gate);
            diary.Note(info.IsSceneChanged() ? "changed" : "same");
        },
        EventContextType::Scene);
    diary.WaitFor(1);
    worker.Run([&](const ExecuteInfo&) { diary.Note("global 1"); }, EventContextType::Global);
    worker.Run([&](const ExecuteInfo&) { diary.Note("scene"); }, EventContextType::Scene);
    worker.Run([&](const ExecuteInfo&) { throw std::runtime_error("swallowed"); }, EventContextType::Global);
    worker.Run([&](const ExecuteInfo& info) { diary.Note(info.IsSceneChanged() ? "changed" : "global 2"); },
               EventContextType::Global);
    UnloadAScene();
    gate.unlock();
    EXPECT_THAT(diary.WaitFor(4), ElementsAre("running", "changed", "global 1", "global 2"));
}

TEST_F(ThreadsTest, ASceneUnloadDropsActionsOfTheScene)
{
    auto& executor = Bean<IMainThreadExecutor>();
    executor.RunGlobal([&] { diary.Note("global"); }, {"Test", 1});
    for (int i = 0; i < 7; ++i)
        executor.Run([&] { diary.Note("scene"); });
    UnloadAScene();
    diary.Clear();
    world.RunFrame(0.0f);
    EXPECT_THAT(diary.WaitFor(1), ElementsAre("global"));
}

// A thread that found no more work must not leave a late job behind.
TEST_F(ThreadsTest, EveryJobFindsAThread)
{
    auto& worker = Bean<IExternalThreadExecuter>();
    for (size_t i = 1; i <= 300; ++i)
    {
        worker.Run([&](const ExecuteInfo&) { diary.Note("done"); }, EventContextType::Global);
        if (i % 3 == 0)
        {
            ASSERT_EQ(diary.WaitFor(i).size(), i);
        }
    }
}

// However busy the machine is.
TEST_F(ThreadsTest, UnderASimulatedClockResultsComeInTheSameFrame)
{
    SimulatedClock::Start(DateTime(2030, 6, 1));
    Bean<IExternalThreadExecuter>().Run(
        [&](const ExecuteInfo&)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(30));
            Bean<IMainThreadExecutor>().Run([&] { diary.Note("result"); });
        },
        EventContextType::Scene);
    world.RunFrame(0.0f);
    SimulatedClock::Stop();
    EXPECT_THAT(diary.WaitFor(0), ElementsAre("result"));
}
