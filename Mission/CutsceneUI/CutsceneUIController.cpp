#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/Claims.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/CutsceneUI/ICutsceneView.h"
#include "Mission/Dialog/IDialogView.h"

// Clears the screen for a cutscene. It stays so, whatever happens to the player meanwhile, unless somebody speaks to
// him.
class CutsceneUIController final : public BaseUIController, public ICutsceneUIController
{
public:
    void HideUi(Tracked& film) override
    {
        films.Add(film);
        ClearScreen();
    }

    void LateFrame() override
    {
        if (dialogView->IsActive())
            return;
        if (!films.AreNone())
            ClearScreen();
        else if (cutsceneView->IsActive())
            ShowUi(); // the dialog went on after the cutscene
    }

    void UnHideUi(Tracked& film) override
    {
        films.Remove(film);
        if (dialogView->IsActive())
            return;
        if (films.AreNone())
            ShowUi();
        else
            cutsceneView->Open(); // the other film says how it is skipped
    }

    void ActivateSkipButton(std::function<void()> onButtonClick) override
    {
        cutsceneView->ActivateSkipButton(std::move(onButtonClick));
    }

private:
    // A second film before the end of the first one leaves in mind what was open before both.
    void ClearScreen()
    {
        commonGameView->Hide(*this);
        if (cutsceneView->IsActive())
            return;
        IView* content = panelManager->GetCurrentOpenedContentView();
        currentView = content;
        cutsceneView->Open();
    }

    void ShowUi()
    {
        if (currentView)
            currentView->Open();
        else if (cutsceneView->IsActive())
            cutsceneView->Close();
        currentView = nullptr;
        commonGameView->Unhide(*this);
    }

    Inject<ICutsceneView> cutsceneView;
    Inject<IPanelManager> panelManager;
    Inject<ICommonGameView> commonGameView;
    Inject<IDialogView> dialogView;

    Ref<IView> currentView; // what the cutscene took the place of
    Claims films;
};
static const ComponentClass<CutsceneUIController> componentClass{"CutsceneUIController", Singleton};
