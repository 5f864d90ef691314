#include "Global/BackButton/BackButtonManager.h"

#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Input/Input.h"
#include "Global/LoadScene/ScenesDatabase.h"

#include <algorithm>

static const ComponentClass<BackButtonManager> componentClass{"BackButtonManager", Singleton};

void BackButtonManager::PostResolved()
{
    isSceneContext = loadSceneManager->IsAnyMissionSceneLoaded(); // it may have been started first
    loadSceneManager->AddListener<LoadSceneEvent>(this, &BackButtonManager::OnSceneLoad, EventContextType::Global);
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &BackButtonManager::OnSceneUnload, EventContextType::Global);
}

void BackButtonManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Mission)
        isSceneContext = true;
}

void BackButtonManager::OnSceneUnload(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Mission)
        isSceneContext = false;
}

void BackButtonManager::PanelManagerResolved(IPanelManager& panelManager)
{
    DropDestroyed();
    if (std::ranges::find(panelManagersList, Ref(&panelManager)) == panelManagersList.end())
        panelManagersList.push_back(&panelManager);
}

void BackButtonManager::DropDestroyed()
{
    std::erase(panelManagersList, nullptr);
}

void BackButtonManager::Frame()
{
    if (Input::WasBackPressed())
        BackButtonClicked();
}

namespace
{
// A view that is closed may still hold its place, and the menu hides those of the mission.
IBackButtonListener* ListenerOf(IView* view)
{
    const bool isVisible = view && view->IsActive() && view->GetSceneObject().IsActiveInHierarchy();
    return isVisible ? dynamic_cast<IBackButtonListener*>(view) : nullptr;
}
}

void BackButtonManager::BackButtonClicked()
{
    if (isHeld || (tutorialManager->IsTutorialActive() && !tutorialManager->IsHint()))
        return;
    DropDestroyed();

    IBackButtonListener* content = nullptr;
    IBackButtonListener* toolbar = nullptr;
    for (const Ref<IPanelManager>& panelManager : panelManagersList)
    {
        if (IView* popUp = panelManager->GetOpenedPopUp(); popUp && popUp->GetSceneObject().IsActiveInHierarchy())
        {
            if (auto* listener = dynamic_cast<IBackButtonListener*>(popUp))
                listener->BackButtonClicked(isSceneContext);
            else
                panelManager->CloseOpenedPopup();
            return;
        }
        if (auto* listener = ListenerOf(panelManager->GetCurrentOpenedContentView()))
            content = listener;
        if (auto* listener = ListenerOf(panelManager->GetCurrentToolbarView()))
            toolbar = listener;
    }
    if (IBackButtonListener* listener = content ? content : toolbar)
        listener->BackButtonClicked(isSceneContext);
}
