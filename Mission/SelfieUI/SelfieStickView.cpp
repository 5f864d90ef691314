/*
 * Turns the back button into the selfie stick's own input instead of closing the view itself.
 */
#include "Common/Input/IInputManager.h"
#include "Common/PanelManager/BaseView.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Mission/SelfieUI/ISelfieStickUIController.h"

// The controls of a player who takes a picture of himself.
class SelfieStickView final : public BaseView, public ISelfieStickView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void BackButtonClicked(bool) override
    {
        // Raised with true and then with false at once, like a short press, so that the input
        // isn't left held down.
        inputManager->RaiseLogicalInputEvent(InputType::SelfieStick, true);
        inputManager->RaiseLogicalInputEvent(InputType::SelfieStick, false);
    }

private:
    Inject<ISelfieStickUIController> controller;
    Inject<IInputManager> inputManager;
};
static const ComponentClass<SelfieStickView> componentClass{"SelfieStickView"};
