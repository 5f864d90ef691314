/*
 * Runs a game mode by loading its mission scene and, once that is there, adding its location.
 * RunGameMode notes the scenes and waits for the mission; OnLoadScene then asks for the location.
 * A failure of either scene sets the mode back to None, so that it can be run again. ContinueGame
 * chooses between the tutorial, the stored mode and the open city.
 */
#include "Global/LoadScene/GameModeManager.h"

#include "Engine/Log/Log.h"
#include "Engine/World.h"

static const ComponentClass<GameModeManager> componentClass{"GameModeManager"};

// A stored text: what the next play goes on with.
static constexpr std::string_view ResumedGameModeKey = "ResumedGameMode";

void GameModeManager::Describe(Fields& fields)
{
    fields("scenesDatabase", scenesDatabase);
}

void GameModeManager::PostResolved()
{
    loadSceneManager->AddListener<FailLoadSceneEvent>(this, &GameModeManager::OnFailLoadScene,
                                                      EventContextType::Global);
    std::string missionScene;
    // With a mission already loaded at the start, the mode is worked out from its scene and only
    // the location is still to be loaded.
    if (!loadSceneManager->IsAnyMissionSceneLoaded(missionScene))
        return;
    currentGameMode = scenesDatabase->GetGameModeForMissionScene(missionScene);
    lastSceneLink = scenesDatabase->GetScenesForGameMode(currentGameMode);
    LoadLocation();
}

void GameModeManager::ContinueGame()
{
    if (currentGameMode != GameModeType::None)
        return;
    // The fallback for the stored mode and for a failed load, so it is checked before anything
    // else is tried.
    if (!scenesDatabase->FindScenesForGameMode(GameModeType::GlobalGame))
    {
        Log::Error("{}: sceneLinks: the game can't go on without the game mode '{}'", scenesDatabase->FileName(),
                   GameModeType::GlobalGame);
        return World::Quit();
    }
    if (preferenceManager->LoadValue(TutorialIsPassedKey, false) ||
        !scenesDatabase->FindScenesForGameMode(GameModeType::Tutorial))
    {
        // The stored mode may have left the database or not be downloaded; then the open city is
        // run instead.
        const auto resumed = preferenceManager->LoadValue(ResumedGameModeKey, std::string(GameModeType::GlobalGame));
        return RunGameMode(IsGameModeReady(resumed) ? resumed : GameModeType::GlobalGame);
    }
    RunGameMode(GameModeType::Tutorial);
    // Saved after the run, because RunGameMode throws when a scene isn't ready, and the tutorial
    // must then still be due next time.
    preferenceManager->SaveValue(TutorialIsPassedKey, true);
}

// A mission would wait for its location for ever. Asking for both starts both downloads.
bool GameModeManager::AreScenesReady(const SceneLink& link)
{
    const bool isMissionReady = loadSceneManager->IsSceneReady(link.missionScene);
    return loadSceneManager->IsSceneReady(link.locationScene) && isMissionReady;
}

bool GameModeManager::IsGameModeReady(std::string_view modeType)
{
    const SceneLink* link = scenesDatabase->FindScenesForGameMode(modeType);
    return link && AreScenesReady(*link);
}

void GameModeManager::RunGameMode(std::string_view modeType, const std::optional<ArrivalPoint>& newArrivalPoint)
{
    // Asking for the current mode changes nothing, not even the arrival point.
    if (modeType == currentGameMode)
        return;
    const SceneLink& link = scenesDatabase->GetScenesForGameMode(modeType);
    // Checked before any member or stored value changes, so a throw leaves the current mode as it
    // was.
    if (!AreScenesReady(link))
        throw std::runtime_error("Try load not downloaded scene");

    // Set before loading starts, since both listeners compare scene names with it.
    lastSceneLink = link;
    arrivalPoint = newArrivalPoint;
    // A mode that isn't to be resumed stores the open city, so the next play goes on there.
    preferenceManager->SaveValue(ResumedGameModeKey,
                                 link.isResumed ? link.gameMode : std::string(GameModeType::GlobalGame));
    // LoadScene does nothing for a mission that is already loaded. Its event would not come and
    // the location would never be asked for, so it is loaded directly.
    if (loadSceneManager->IsMissionSceneLoaded(link.missionScene) && !loadSceneManager->IsAnyLocationSceneLoaded())
        LoadLocation(); // it failed before
    else
    {
        // Added before the load is asked for, so that the event can't be missed.
        loadSceneManager->AddListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
        loadSceneManager->LoadScene(link.missionScene, SceneLoadMode::Single, false);
    }
    currentGameMode = modeType;
}

void GameModeManager::LoadLocation()
{
    loadSceneManager->LoadScene(lastSceneLink.locationScene, SceneLoadMode::Additive, true);
}

void GameModeManager::OnLoadScene(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Mission ||
        parametrs.scene->Name() != lastSceneLink.missionScene)
        return;
    // One load, one location: left in place, the listener would answer the next load of this
    // mission as well.
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    LoadLocation();
}

void GameModeManager::OnFailLoadScene(const SceneEventParametrs& parametrs)
{
    const std::string& name = parametrs.sceneContainer->sceneName;
    if (name != lastSceneLink.missionScene && name != lastSceneLink.locationScene)
        return;
    // If the mission failed, the listener is still waiting, and another run would add it a second
    // time.
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    // RunGameMode returns early for the current mode, and ContinueGame for any mode but None, so
    // without this neither could try again.
    currentGameMode = GameModeType::None;
    preferenceManager->SaveValue(ResumedGameModeKey, std::string(GameModeType::GlobalGame));

    // The tutorial has not begun. It is left out only where the player gets into the city without it.
    const SceneLink* city = scenesDatabase->FindScenesForGameMode(GameModeType::GlobalGame);
    // ContinueGame has already saved true. If the location that failed is the city's own, false
    // brings the tutorial back next time. If the tutorial's mission failed, true stays and the
    // next ContinueGame goes to the open city.
    if (lastSceneLink.gameMode == GameModeType::Tutorial && city && name == city->locationScene)
        preferenceManager->SaveValue(TutorialIsPassedKey, false);
}
