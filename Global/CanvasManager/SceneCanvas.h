#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/DefaultUI/IDefaultUIController.h"

// Shows what is on the screen while one plays.
class SceneCanvas final : public Component, public ISceneCanvas, public IPostResolved
{
public:
    void PostResolved() override;
    void OpenSceneView() override;
    void CloseSceneView() override;
    void OpenWaitingPanel() override { waitingPanel->SetActive(true); }

    void Describe(Fields& fields) override;

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void OnBeforeSceneLoad(const SceneEventParametrs& parametrs);

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IPanelManager> panelManager;
    Inject<IDefaultView> defaultView;
    Inject<ICommonGameView> commonGameView;
    Inject<ICameraManager> cameraManager;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;

    Ref<SceneObject> waitingPanel; // set by designers

    Ref<IView> previousControlPanel; // what was open when the player went into the menu
};
