#include "App/ContentCheck.h"

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Data/DataWalk.h"
#include "Engine/Data/SceneReader.h"
#include "Engine/Data/Templates.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Localization/LocalizationFileManager.h"
#include "Global/RemoteConfig/IRemoteConfigService.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <ranges>
#include <set>
#include <string>
#include <vector>

namespace
{
constexpr int FramesToEnter = 300;
constexpr float CheckedFrameLength = 1.0f / 60.0f; // seconds

// A fault in a file is met again by each file that names it.
class ToldFaults
{
public:
    bool HasNews(std::string_view text)
    {
        bool hasNews = false;
        for (const auto range : text | std::views::split('\n'))
            if (const std::string_view line(range.begin(), range.end()); !line.ends_with("cannot be used:"))
                hasNews |= lines.emplace(line).second;
        return hasNews;
    }
    bool IsEmpty() const { return lines.empty(); }

private:
    std::set<std::string> lines;
};

// Without their endings, in a stable order.
std::vector<std::string> ContentFileNames()
{
    const std::filesystem::path folder = std::filesystem::path(ContentFiles::PathOf("Keys")).parent_path();
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
            names.push_back(file.path().lexically_relative(folder).replace_extension().generic_string());
    std::ranges::sort(names);
    return names;
}

// IDs that one file gives and another names, while the game never has all of these files at once.
class IdsAcrossFiles
{
public:
    void Collect(const std::string& file, const DataValue& value)
    {
        DataWalk::VisitObjects(
            value,
            [&](const DataValue& object, const std::string& place)
            {
                for (const IdKind& kind : Kinds)
                {
                    if (!object.Has(kind.field) || object[kind.field].ToText() == R"("")")
                        continue;
                    const std::string id = fmt::format("{} {}", kind.title, object[kind.field].ToText());
                    if (place.ends_with(fmt::format(".{}.", kind.givenBy)) ||
                        (object.Has("class") && object["class"].IsText() && object["class"].Text() == kind.givenBy))
                        given.insert(id);
                    else
                        named.emplace_back(fmt::format("{}: {}{}", file, place, kind.field), id);
                }
            });
    }

    void TellUnknown() const
    {
        for (const auto& [place, id] : named)
            if (!given.contains(id))
                Log::Error("{}: there is no {}", place, id);
    }

private:
    struct IdKind
    {
        std::string_view field;
        std::string_view givenBy; // a class
        std::string_view title;
    };
    static constexpr IdKind Kinds[] = {{"questId", "Quest", "quest"},
                                       {"quest", "", "quest"}, // that another one waits for
                                       {"gameObjectId", "SpatialObject", "spatial object"}};

    std::set<std::string> given;
    std::vector<std::pair<std::string, std::string>> named; // where, and what
};

void CheckFile(const std::string& name, IdsAcrossFiles& ids)
{
    DataReader reader(name);
    const DataValue value = reader.Parse();
    ids.Collect(name, value);
    const auto isTemplate = [&](const char* key) { return value.Has(key); };
    if (value.Has("class"))
        Assets::Get(name);
    else if (value.Has("objects"))
        SceneReader::ReadScene(name, name);
    else if (std::ranges::any_of(std::array{"name", "template", "components", "children"}, isTemplate))
        Templates::Get(name);
}

void CheckTexts()
{
    LocalizationFileManager files;
    files.InitLocalizationFiles();
    for (const std::string& fault : files.Faults())
        Log::Error("{}", fault);
}

// Otherwise they are read only once the player has agreed to analytics.
void CheckRemoteConfig()
{
    GlobalContext::Instance().GetBean<IRemoteConfigService>().Fetch([](const RemoteFetch&) {});
}

// Services check what no file can tell alone.
void EnterGameModes(World& world)
{
    const ScenesDatabase& scenes = *Assets::FindLoaded<ScenesDatabase>();
    for (const SceneLink& link : scenes.SceneLinks())
    {
        if (World::IsQuitting())
            return;
        if (!scenes.FindScenesForGameMode(link.gameMode))
            continue;
        for (const std::string& name : {link.missionScene, link.locationScene})
            if (scenes.GetSceneContainerByName(name)->bundleName.empty() && !Scenes::Exists(name))
                Log::Error("{}: scenes.{}.sceneName: there is no such file in Scenes", scenes.FileName(), name);
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(link.gameMode);
        for (int frame = 0; frame < FramesToEnter && !World::IsQuitting(); ++frame)
            world.RunFrame(CheckedFrameLength);
    }
}
}

void ContentCheck::Run(World& world)
{
    ToldFaults told;
    Log::SetListener([&](Log::Level level, std::string_view text)
                     { return level == Log::Level::Error && told.HasNews(text); });
    AssetChecks::areThorough = true;
    try
    {
        world.LoadScene("Menu");
        IdsAcrossFiles ids;
        for (const std::string& name : ContentFileNames())
            try
            {
                CheckFile(name, ids);
            }
            catch (const DataError& error)
            {
                Log::Error("{}", error.what());
            }
        ids.TellUnknown();
        CheckTexts();
        CheckRemoteConfig();
        EnterGameModes(world);
    }
    catch (const std::exception& error)
    {
        Log::Error("{}", error.what());
    }
    Log::SetListener(nullptr);
    if (told.IsEmpty())
        Log::Info("All content is right.");
}
