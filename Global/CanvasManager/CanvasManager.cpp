#include "Global/CanvasManager/CanvasManager.h"

#include "Common/PanelManager/IPanelManager.h"
#include "Global/LoadScene/ScenesDatabase.h"

static const ComponentClass<CanvasManager> componentClass{"CanvasManager", Singleton};

void CanvasManager::PostResolved()
{
    if (loadSceneManager->IsAnyMissionSceneLoaded())
        TurnOffMenuView();
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &CanvasManager::OnSceneUnload, EventContextType::Global);
    loadSceneManager->AddListener<FailLoadSceneEvent>(this, &CanvasManager::OnFailLoadScene, EventContextType::Global);
    eventController.SubscribeOnSceneUnload(*loadSceneManager);

    // The first play begins without the menu.
    if (!preferenceManager->LoadValue(TutorialIsPassedKey, false))
        CallLater(0.0f, &CanvasManager::OpenSceneView);
}

void CanvasManager::OnSceneUnload(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Mission)
        sceneCanvas = nullptr;
}

void CanvasManager::OnFailLoadScene(const SceneEventParametrs&)
{
    OpenGlobalView(GlobalView::Menu);
    yesNoView->OpenWithStandardConfig(
        "LOADING FAILED. TRY AGAIN?", [this] { OpenSceneView(); }, nullptr);
}

void CanvasManager::TurnOffMenuView()
{
    uiCameraManager->SetMenuCameraState(false);
    globalCanvas->CloseGlobalView();
}

void CanvasManager::OpenSceneView()
{
    isSceneView = true;
    gameModeManager->ContinueGame();
    timeScaleManager->Resume(*this);
    TurnOffMenuView();
    if (sceneCanvas)
        sceneCanvas->OpenSceneView();
    eventController.RaiseEvent<PauseDeactivateEvent>({});
    soundManager->SetPause(*this, false);
    lightManager->SwitchLight(LightType::Location);
}

void CanvasManager::OpenGlobalView(GlobalView type)
{
    isSceneView = false;
    timeScaleManager->Pause(*this);
    if (sceneCanvas)
        sceneCanvas->CloseSceneView();
    globalCanvas->OpenGlobalView(type);
    uiCameraManager->SetMenuCameraState(true);
    eventController.RaiseEvent<PauseActivateEvent>({});
    soundManager->SetPause(*this, true);
    lightManager->SwitchLight(LightType::Menu);
}

void CanvasManager::ResetAllActiveInputCallers()
{
    std::erase(activePanelManagers, nullptr);
    for (size_t i = activePanelManagers.size(); i-- > 0;)
        activePanelManagers[i]->ResetActiveInputCallers();
}

void CanvasManager::OpenWaitingPanel()
{
    if (isSceneView && sceneCanvas)
        sceneCanvas->OpenWaitingPanel();
    else
        globalCanvas->OpenWaitingPanel();
}
