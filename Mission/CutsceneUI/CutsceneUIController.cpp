#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/Claims.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/CutsceneUI/ICutsceneView.h"

// Clears the screen for films. It stays so, whatever happens to the player meanwhile, unless something else needs it
// for itself: somebody who speaks to him, the results of a race, his death.
class CutsceneUIController final : public BaseUIController, public ICutsceneUIController
{
public:
    void HideUi(Tracked& film) override
    {
        films.Add(film);
        commonGameView->Hide(*this);
        ClearScreen();
    }

    void LateFrame() override
    {
        if (!films.AreNone() && !commonGameView->IsHiddenByOther(*this))
            ClearScreen();
        else if (films.AreNone() && cutsceneView->IsActive())
            EndFilms(); // what had taken the screen has given it back
    }

    void UnHideUi(Tracked& film) override
    {
        films.Remove(film);
        if (films.AreNone())
            EndFilms();
        else if (cutsceneView->IsActive())
            cutsceneView->Open(); // the other film says how it is skipped
    }

    void ActivateSkipButton(std::function<void()> onButtonClick) override
    {
        cutsceneView->ActivateSkipButton(std::move(onButtonClick));
    }

private:
    void ClearScreen()
    {
        if (cutsceneView->IsActive())
            return;
        IView* content = panelManager->GetCurrentOpenedContentView();
        if (!content)
            return; // it waits for the menu to close
        currentView = content;
        cutsceneView->Open();
    }

    void EndFilms()
    {
        commonGameView->Unhide(*this);
        if (!cutsceneView->IsActive())
            return; // something else has taken the screen
        if (currentView)
            currentView->Open();
        else
            cutsceneView->Close();
        currentView = nullptr;
    }

    Inject<ICutsceneView> cutsceneView;
    Inject<IPanelManager> panelManager;
    Inject<ICommonGameView> commonGameView;

    Ref<IView> currentView; // what the cutscene took the place of
    Claims films;
};
static const ComponentClass<CutsceneUIController> componentClass{"CutsceneUIController", Singleton};
