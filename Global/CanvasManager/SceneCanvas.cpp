#include "Global/CanvasManager/SceneCanvas.h"

#include "Global/LoadScene/ScenesDatabase.h"

#include <stdexcept>
#include <utility>

static const ComponentClass<SceneCanvas> componentClass{"SceneCanvas", Singleton};

void SceneCanvas::Describe(Fields& fields)
{
    fields("waitingPanel", waitingPanel);
}

void SceneCanvas::PostResolved()
{
    if (Object().Parent())
        throw std::runtime_error("Canvas should be root object");
    canvasManager->SetSceneCanvas(*this);
    cameraManager->SetCameraState(false);
    loadSceneManager->AddListener<LoadSceneEvent>(this, &SceneCanvas::OnSceneLoad);
    loadSceneManager->AddListener<BeforeLoadSceneEvent>(this, &SceneCanvas::OnBeforeSceneLoad);
}

void SceneCanvas::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Location)
        OpenSceneView();
}

void SceneCanvas::OnBeforeSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Mission)
        panelManager->CloseAllPanels();
}

void SceneCanvas::OpenSceneView()
{
    // What came after the menu belongs to the player's mode: he sat down in a car as it opened, or it closed a dialog.
    const IView* content = panelManager->GetCurrentOpenedContentView();
    const bool isNewer = content && !Object().IsActive();
    Object().SetActive(true);
    cameraManager->SetCameraState(true); // first, since a screen that fills the picture switches it off again
    commonGameView->Unhide(*this);
    if (previousControlPanel && !content)
        previousControlPanel->Open();
    else if (!isNewer)
        defaultView->Open();
    gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
}

void SceneCanvas::CloseSceneView()
{
    Object().SetActive(false);
    commonGameView->Hide(*this);
    previousControlPanel = panelManager->GetCurrentOpenedContentView();
    if (previousControlPanel)
        previousControlPanel->Close();
    cameraManager->SetCameraState(false);
}
