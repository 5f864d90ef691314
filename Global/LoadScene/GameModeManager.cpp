#include "Global/LoadScene/GameModeManager.h"

static const ComponentClass<GameModeManager> componentClass{"GameModeManager"};

void GameModeManager::Describe(Fields& fields)
{
    fields("scenesDatabase", scenesDatabase);
}

void GameModeManager::PostResolved()
{
    loadSceneManager->AddListener<FailLoadSceneEvent>(this, &GameModeManager::OnFailLoadScene,
                                                      EventContextType::Global);
    std::string missionScene;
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
    if (preferenceManager->LoadValue(TutorialIsPassedKey, false))
        return RunGameMode(GameModeType::GlobalGame);
    RunGameMode(GameModeType::Tutorial);
    preferenceManager->SaveValue(TutorialIsPassedKey, true);
}

void GameModeManager::RunGameMode(std::string_view modeType)
{
    if (modeType == currentGameMode)
        return;
    const SceneLink& link = scenesDatabase->GetScenesForGameMode(modeType);
    // A mission would wait for its location for ever. Asking for both starts both downloads.
    const bool isMissionReady = loadSceneManager->IsSceneReady(link.missionScene);
    if (!loadSceneManager->IsSceneReady(link.locationScene) || !isMissionReady)
        throw std::runtime_error("Try load not downloaded scene");

    lastSceneLink = link;
    if (loadSceneManager->IsMissionSceneLoaded(link.missionScene) && !loadSceneManager->IsAnyLocationSceneLoaded())
        LoadLocation(); // it failed before
    else
    {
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
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    LoadLocation();
}

void GameModeManager::OnFailLoadScene(const SceneEventParametrs& parametrs)
{
    const std::string& name = parametrs.sceneContainer->sceneName;
    if (name != lastSceneLink.missionScene && name != lastSceneLink.locationScene)
        return;
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    currentGameMode = GameModeType::None;
}
