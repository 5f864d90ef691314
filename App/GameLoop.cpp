#include "App/GameLoop.h"

#include "App/Options.h"
#include "Engine/Device/Application.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Window.h"
#include "Engine/World.h"

#include <chrono>
#include <cstdlib>
#include <optional>
#include <random>
#include <thread>

namespace
{
constexpr float FrameLength = 1.0f / 60.0f;
constexpr double SecondsWithoutWindow = 10.0;
constexpr const char* FirstScene = "Start";

std::string UserFolder()
{
    if (const char* data = std::getenv("XDG_DATA_HOME"))
        return std::string(data) + "/dravon";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/dravon";
}

// What a run without a player leaves behind must not change the next one.
void OpenSavedData(const Options& options)
{
    std::string folder = options.saveFolder;
    if (folder.empty() && !options.isHeadless && options.demo.empty())
        folder = UserFolder();
    if (folder.empty())
        return;
    Application::SetDataFolder(folder);
    KeyValueStore::Main().Open(folder + "/Saved.json");
}

// Frames of one length, one after the other.
void PlayHeadless(World& world, double seconds)
{
    const auto frames = static_cast<int64_t>(std::ceil(seconds / FrameLength - 1e-6));
    while (Time::FrameCount() <= frames && !World::IsQuitting())
        world.RunFrame(FrameLength);
}

// Frames as long as they took.
void PlayInRealTime(World& world, double seconds)
{
    using Clock = std::chrono::steady_clock;
    const auto frame = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<float>(FrameLength));
    auto last = Clock::now();
    while (!World::IsQuitting() && (seconds == 0.0 || Time::UnscaledNow() < seconds))
    {
        std::this_thread::sleep_until(last + frame);
        const auto now = Clock::now();
        world.RunFrame(std::chrono::duration<float>(now - last).count());
        last = now;
    }
}

void Play(const Options& options)
{
    const uint64_t seed = options.seed ? options.seed : options.isHeadless ? 1 : std::random_device()();
    Random::Shared().SetSeed(seed);

    if (options.isHeadless)
        SimulatedClock::Start(DateTime(2030, 6, 1, 12));
    else
        Device::UseReal();
    OpenSavedData(options);

    std::optional<Window> window;
    if (!options.isHeadless || !options.screenshot.empty())
        window.emplace(Window::Settings{.isHidden = options.isHeadless});

    World world;
    const auto loading = Scenes::Load(options.scene.empty() ? FirstScene : options.scene);
    world.RunFrame(0.0f);
    if (loading->HasFailed())
        return;
    if (options.isHeadless)
        PlayHeadless(world, options.seconds ? options.seconds : SecondsWithoutWindow);
    else
        PlayInRealTime(world, options.seconds);
    if (!options.screenshot.empty())
    {
        Picture::SaveScreenshot(options.screenshot);
        world.RunFrame(0.0f);
    }
}
}

int GameLoop::Run(const std::vector<std::string>& arguments)
{
    try
    {
        const Options options = Options::Parse(arguments);
        if (options.isHelp)
        {
            fmt::print("{}", Options::Help());
            return 0;
        }
        Play(options);
    }
    catch (const OptionError& error)
    {
        fmt::print(stderr, "{}\n{}", error.what(), Options::Help());
        return 2;
    }
    catch (const std::exception& error)
    {
        Log::Error("{}", error.what());
    }
    fmt::print("played {:.0f} s, {} frames, {} errors\n", Time::UnscaledNow(), Time::FrameCount(), Log::ErrorCount());
    return Log::ErrorCount() == 0 ? 0 : 1;
}
