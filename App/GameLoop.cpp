#include "App/GameLoop.h"

#include "App/ContentCheck.h"
#include "App/DemoPlayer.h"
#include "App/Options.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/Fields.h"
#include "Engine/Device/Application.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Services/ConsentService.h"
#include "Engine/Services/ReportPost.h"
#include "Engine/Sound/SoundSystem.h"
#include "Engine/Storage/FolderLock.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"
#include "Engine/World.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <optional>
#include <pwd.h>
#include <random>
#include <stdexcept>
#include <thread>
#include <unistd.h>

namespace
{
constexpr double SecondsWithoutWindow = 10.0;
constexpr const char* FirstScene = "Start";
constexpr uint64_t UsualSeed = 1;

std::string HomeFolder()
{
    if (const char* home = std::getenv("HOME"); home && *home)
        return home;
    const passwd* user = getpwuid(getuid());
    return user ? user->pw_dir : ".";
}

std::string UserFolder()
{
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && data[0] == '/') // else it counts as not set
        return std::string(data) + "/dravon";
    return HomeFolder() + "/.local/share/dravon";
}

// Open for one game at a time: a second one would write its old state over the progress of the first.
class SavedData
{
public:
    // What a run without a player leaves behind must not change the next one.
    explicit SavedData(const Options& options)
    {
        std::string folder = options.saveFolder;
        if (folder.empty() && !options.isHeadless && options.demo.empty() && options.show.empty())
            folder = UserFolder();
        if (folder.empty())
            return;
        if (lock.emplace(folder).IsRefused())
            throw std::runtime_error("The game is already running with the saved data in '" + folder + "'");
        Application::SetDataFolder(folder);
        KeyValueStore::Main().Open(folder + "/Saved.json");
    }

    // All is written before the next game may read it.
    ~SavedData()
    {
        if (lock)
            KeyValueStore::Main().Close();
    }

private:
    std::optional<FolderLock> lock;
};

// Equal input and seed then give an equal run.
void MakeRepeatable()
{
    Random::Shared().SetSeed(UsualSeed);
    SimulatedClock::Start(DateTime(2030, 6, 1, 12));
}

// Returns how long the next frame is: what it took, unless a length is given.
float WaitForFrame(float fixedLength)
{
    using Clock = std::chrono::steady_clock;
    using Seconds = std::chrono::duration<float>;
    constexpr float haste = 1.01f; // lets the display set the pace, whose rate is known in whole numbers only
    static Clock::time_point last = Clock::now();
    static Clock::time_point due = last;
    const auto wanted = std::chrono::duration_cast<Clock::duration>(
        Seconds(fixedLength > 0.0f ? fixedLength : 1.0f / (haste * Screen::TargetFrameRate())));
    due = std::max(due + wanted, Clock::now() - wanted); // one late frame is made up for, a long pause is not
    std::this_thread::sleep_until(due);
    const Clock::time_point now = Clock::now();
    const Seconds length = now - std::exchange(last, now);
    return fixedLength > 0.0f ? fixedLength : length.count();
}

// A scene of its own shows it.
std::string DefineShowcase(const std::string& item)
{
    std::string name;
    WriteField(item, name);
    ContentFiles::Define("Scenes/Showcase",
                         R"({"objects": [{"name": "Showcase", "Showcase": {"item": )" + name + "}}]}");
    return "Showcase";
}

void Play(const Options& options);

void PlayRunBefore(const Options& options)
{
    Options before = options;
    before.demo = DemoScript::Read(options.demo).after;
    if (!before.demo.empty())
        Play(before);
}

// As large as the demo wants it. None where nobody looks and no picture is wanted.
std::optional<Window> OpenWindow(const Options& options, const DemoScript& script, bool isRepeatable)
{
    if (script.size.x > 0.0f)
        Screen::SetSize(static_cast<int>(script.size.x), static_cast<int>(script.size.y));
    else
        Screen::SetSize(options.width, options.height);
    if (options.isHeadless && options.screenshot.empty() && script.screenshots.empty())
        return {};
    // Only somebody who plays comes back to a game that waits in the background.
    const bool isPlayedByHand = !isRepeatable && options.seconds == 0.0 && options.screenshot.empty();
    return std::optional<Window>(std::in_place, Window::Settings{.width = Screen::Width(),
                                                                 .height = Screen::Height(),
                                                                 .isHidden = options.isHeadless,
                                                                 .waitsForDisplay = !isRepeatable,
                                                                 .waitsInBackground = isPlayedByHand});
}

void RunFrames(World& world, const Options& options, std::optional<DemoPlayer>& demo, bool isRepeatable)
{
    double end = options.seconds;
    if (end == 0.0 && demo)
        end = demo->Script().seconds;
    if (end == 0.0)
        end = options.isHeadless ? SecondsWithoutWindow : INFINITY;
    const auto frameLength = static_cast<float>(isRepeatable ? 1.0 / options.frameRate : 0.0);
    while (!World::IsQuitting() && Time::UnscaledNow() < end - frameLength / 2)
    {
        if (demo)
            demo->Play();
        world.RunFrame(options.isHeadless ? frameLength : WaitForFrame(frameLength));
    }

    // What the player did is safe before anything else has to end.
    World::SetApplicationPaused(true);
}

void Play(const Options& options)
{
    std::optional<DemoPlayer> demo;
    if (!options.demo.empty())
    {
        PlayRunBefore(options);
        demo.emplace(options.demo);
    }
    const DemoScript script = demo ? demo->Script() : DemoScript{.scene = FirstScene};

    const bool isRepeatable = options.isHeadless || demo;
    if (isRepeatable)
        MakeRepeatable();
    if (options.seed)
        Random::Shared().SetSeed(options.seed);
    const SavedData savedData(options);
    const std::optional<Window> window = OpenWindow(options, script, isRepeatable);
    if (!isRepeatable)
        Device::UseReal();
    ConsentService::Get(); // a fault in its settings ends the game here, not at the logo

    World world;
    if (options.isHeadless)
        Picture::DrawOnlyScreenshots();
    if (!options.isHeadless || !options.recording.empty())
        SoundSystem::OpenDevice(options.recording);
    if (options.checksContent)
        return ContentCheck::Run(world);
    const std::string scene = options.show.empty() ? options.scene : DefineShowcase(options.show);
    const auto loading = Scenes::Load(scene.empty() ? script.scene : scene);
    world.RunFrame(0.0f);
    if (loading->HasFailed())
        return;
    RunFrames(world, options, demo, isRepeatable);

    if (!options.screenshot.empty())
    {
        Picture::SaveScreenshot(options.screenshot);
        world.RunFrame(0.0f);
    }
    if (demo)
        demo->Check();
    if (isRepeatable && Log::ErrorCount() > 0)
        Log::Info("`--seed {}` plays the same again", options.seed ? options.seed : UsualSeed);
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
        ReportPost::isLogged = options.logsAnalytics;
        SoundSystem::isLogged = options.logsSounds;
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
