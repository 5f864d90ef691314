/*
 * Opens and closes the selfie stick's view for callers who know only the controller, and informs
 * the wheel of fortune on closing.
 */
#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Mission/SelfieUI/ISelfieStickUIController.h"

class SelfieStickUIController final : public BaseUIController, public ISelfieStickUIController
{
public:
    void OpenView() override { view->Open(); }

    // The wheel of fortune doesn't come up right after it.
    void CloseView() override
    {
        view->Close();
        // Whether time is really added is decided by the manager, so this needs no condition here.
        gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
    }

private:
    Inject<ISelfieStickView> view;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;
};
static const ComponentClass<SelfieStickUIController> componentClass{"SelfieStickUIController", Singleton};
