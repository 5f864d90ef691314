/*
 * Accepts the calls that open, close and focus the skateboard controls and ignores them. Changes
 * to the interact button are dropped too, so no state is kept.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/SkateboardUI/ISkateboardUIController.h"

class StandinSkateboardUIController final : public Component, public ISkateboardUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void ToggleInteractButton(bool) override {}
    void ChangeInteractButtonType(InteractButtonType) override {}
};
static const ComponentClass<StandinSkateboardUIController> componentClass{"SkateboardUIController", Singleton};
