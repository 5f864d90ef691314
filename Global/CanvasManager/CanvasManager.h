#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/UICamera/IUICameraManager.h"
#include "Common/YesNo/IYesNoView.h"
#include "Engine/Objects/Component.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Lights/ILightManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"

#include <vector>

class CanvasManager final : public Component,
                            public EventOwner<ICanvasManager>,
                            public IPostResolved,
                            public ITimeScaleChanger,
                            public ISoundPauseChanger
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IGlobalCanvas>;

    void PostResolved() override;
    void SetSceneCanvas(ISceneCanvas& newSceneCanvas) override { sceneCanvas = &newSceneCanvas; }
    void OpenSceneView() override;
    void OpenGlobalView(GlobalView type) override;
    void OpenView(GlobalView type) override { globalCanvas->OpenGlobalView(type); }
    void PanelManagerResolved(IPanelManager& panelManager) override { activePanelManagers.push_back(&panelManager); }
    void ResetAllActiveInputCallers() override;
    void OpenWaitingPanel() override;

private:
    void TurnOffMenuView();
    void OnSceneUnload(const SceneEventParametrs& parametrs);
    void OnFailLoadScene(const SceneEventParametrs&);

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGlobalCanvas> globalCanvas;
    Inject<IUICameraManager> uiCameraManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;
    Inject<ILightManager> lightManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IYesNoView> yesNoView;

    std::vector<Ref<IPanelManager>> activePanelManagers;
    Ref<ISceneCanvas> sceneCanvas;
    bool isSceneView = false;
};
