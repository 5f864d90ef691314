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
    lastSceneLink = scenesDatabase->GetScenesForGameMode(modeType);
    currentGameMode = modeType;
    if (loadSceneManager->IsMissionSceneLoaded(lastSceneLink.missionScene) &&
        !loadSceneManager->IsAnyLocationSceneLoaded())
        return LoadLocation(); // it failed before
    loadSceneManager->AddListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    loadSceneManager->LoadScene(lastSceneLink.missionScene, SceneLoadMode::Single, false);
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
