#include "Global/LoadScene/ScenesDatabase.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Texture.h"

#include <algorithm>
#include <stdexcept>

static const AssetClass<ScenesDatabase> assetClass{"ScenesDatabase"};

namespace
{
class GameModeNames final : public NameKind
{
public:
    bool IsKnown() const override { return Assets::FindLoaded<ScenesDatabase>(); }
    bool Has(std::string_view name) const override
    {
        return Assets::FindLoaded<ScenesDatabase>()->FindScenesForGameMode(name);
    }
    std::string Title() const override { return "game mode"; }
};
const GameModeNames gameModeNames;

// Not in Loaded: the entries are read after that. A wrong link is only told, as it must not cost the others.
void FollowSceneLinks(const ScenesDatabase& database, AssetFaults&)
{
    for (const SceneLink& link : database.SceneLinks())
        for (const auto& [field, name] :
             {std::pair{"missionScene", link.missionScene}, {"locationScene", link.locationScene}})
            if (database.GetSceneContainerByName(name))
                ScenesDatabase::availableScenesNames.push_back(name);
            else
                Log::Error("{}: sceneLinks.{}.{}: there is no scene '{}' in the list", database.FileName(),
                           link.gameMode, field, name);
}
const AssetCheck<ScenesDatabase> sceneLinksCheck{FollowSceneLinks};
}
const NameKind& ContentNames::GameMode = gameModeNames;

void MapTexture::Describe(Fields& fields)
{
    fields("texture", texture)("centerPosition", centerPosition)("size", size);
}

void SceneContainer::Describe(Fields& fields)
{
    fields("sceneName", sceneName)("sceneType", sceneType)("bundleName", bundleName);
    fields("mapTexture", mapTexture)("meshMapTemplate", meshMapTemplate);
}

void SceneLink::Describe(Fields& fields)
{
    fields("gameMode", gameMode)("missionScene", missionScene)("locationScene", locationScene);
    fields("isResumed", isResumed);
}

void ScenesDatabase::Describe(Fields& fields)
{
    fields("defaultSceneNames", defaultSceneNames).Entries("scenes", scenes).Entries("sceneLinks", sceneLinks);
}

void ScenesDatabase::Loaded()
{
    availableScenesNames = defaultSceneNames;
}

const SceneContainer* ScenesDatabase::GetSceneContainerByName(std::string_view sceneName) const
{
    const auto found = std::ranges::find(scenes, sceneName, &SceneContainer::sceneName);
    return found == scenes.end() ? nullptr : &*found;
}

const SceneLink* ScenesDatabase::FindScenesForGameMode(std::string_view gameMode) const
{
    const auto found = std::ranges::find(sceneLinks, gameMode, &SceneLink::gameMode);
    if (found == sceneLinks.end())
        return nullptr;
    const bool isWhole = GetSceneContainerByName(found->missionScene) && GetSceneContainerByName(found->locationScene);
    return isWhole ? &*found : nullptr;
}

const SceneLink& ScenesDatabase::GetScenesForGameMode(std::string_view gameMode) const
{
    if (const SceneLink* link = FindScenesForGameMode(gameMode))
        return *link;
    throw std::runtime_error("Not found scenes for game mode '" + std::string(gameMode) + "'.");
}

const std::string& ScenesDatabase::GetGameModeForMissionScene(std::string_view missionSceneName) const
{
    const auto found = std::ranges::find(sceneLinks, missionSceneName, &SceneLink::missionScene);
    if (found == sceneLinks.end())
        throw std::runtime_error("Not found game mode for mission scene '" + std::string(missionSceneName) + "'.");
    return found->gameMode;
}
