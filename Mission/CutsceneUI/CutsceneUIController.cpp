#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/CutsceneUI/ICutsceneView.h"

// Clears the screen for a cutscene. It stays so, whatever happens to the player meanwhile.
class CutsceneUIController final : public BaseUIController, public ICutsceneUIController
{
public:
    // A second cutscene before the end of the first one leaves in mind what was open before both.
    void HideUi() override
    {
        isHidden = true;
        if (cutsceneView->IsActive())
            return;
        IView* content = panelManager->GetCurrentOpenedContentView();
        currentView = content;
        cutsceneView->Open();
        panelManager->ClosePanel(*commonGameView);
    }

    void LateFrame() override
    {
        if (isHidden)
            HideUi();
    }

    void UnHideUi() override
    {
        isHidden = false;
        if (currentView)
            currentView->Open();
        else if (cutsceneView->IsActive())
            cutsceneView->Close();
        currentView = nullptr;
        panelManager->OpenPanel(*commonGameView);
    }

    void ActivateSkipButton(std::function<void()> onButtonClick) override
    {
        cutsceneView->ActivateSkipButton(std::move(onButtonClick));
    }

private:
    Inject<ICutsceneView> cutsceneView;
    Inject<IPanelManager> panelManager;
    Inject<ICommonGameView> commonGameView;

    Ref<IView> currentView; // what the cutscene took the place of
    bool isHidden = false;
};
static const ComponentClass<CutsceneUIController> componentClass{"CutsceneUIController", Singleton};
