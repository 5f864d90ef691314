/*
 * Accepts the calls that open, close and focus the selfie screen and does nothing on them, so no
 * state is kept and their order doesn't matter.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/SelfieUI/ISelfieStickUIController.h"

class StandinSelfieStickUIController final : public Component, public ISelfieStickUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void OpenView() override {}
    void CloseView() override {}
};
static const ComponentClass<StandinSelfieStickUIController> componentClass{"SelfieStickUIController", Singleton};
