#include "Global/LoadScene/GameModeManager.h"

static const ComponentClass<GameModeManager> componentClass{"GameModeManager"};

void GameModeManager::Describe(Fields& fields)
{
    fields("scenesDatabase", scenesDatabase);
}

void GameModeManager::PostResolved()
{
    std::string missionScene;
    if (!loadSceneManager->IsAnyMissionSceneLoaded(missionScene))
        return;
    currentGameMode = scenesDatabase->GetGameModeForMissionScene(missionScene);
    const SceneLink& link = scenesDatabase->GetScenesForGameMode(currentGameMode);
    loadSceneManager->LoadScene(link.locationScene, SceneLoadMode::Additive, true);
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
    loadSceneManager->AddListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    loadSceneManager->LoadScene(lastSceneLink.missionScene, SceneLoadMode::Single, false);
    currentGameMode = modeType;
}

void GameModeManager::OnLoadScene(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Mission ||
        parametrs.scene->Name() != lastSceneLink.missionScene)
        return;
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &GameModeManager::OnLoadScene, EventContextType::Global);
    loadSceneManager->LoadScene(lastSceneLink.locationScene, SceneLoadMode::Additive, true);
}
