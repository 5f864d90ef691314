#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Tutorial/ITutorialManager.h"

#include <vector>

// Gives the device's back button to the uppermost pop-up, else to the content, else to the toolbar of the latest canvas
// that wants it.
class BackButtonManager final : public Component, public IBackButtonManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override;
    void BackButtonClicked() override;
    void Hold(bool newIsHeld) override { isHeld = newIsHeld; }
    void PanelManagerResolved(IPanelManager& panelManager) override;

    void Frame() override;

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void OnSceneUnload(const SceneEventParametrs& parametrs);
    void DropDestroyed();

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ITutorialManager> tutorialManager;

    std::vector<Ref<IPanelManager>> panelManagersList;
    bool isHeld = false;
    bool isSceneContext = false; // a mission is loaded
};
