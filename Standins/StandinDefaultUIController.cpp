/*
 * Stands between the game and the default view and forwards a single call, the change of the right
 * control panel. Requests about buttons, crosshair and hit marks stop here and do not reach the
 * view, even where the view could act on them.
 */
#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/DefaultUI/IDefaultUIController.h"

// Passes on which controls are wanted.
class StandinDefaultUIController final : public Component, public IDefaultUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void ToggleInteractButton(bool) override {}
    void ChangeInteractButtonType(InteractButtonType) override {}
    void SetCrosshairScatter(float) override {}
    void ToggleAerostatButton(AerostatButtonType) override {}
    void ToggleParachuteButton(bool) override {}
    void ToggleSelfieStickButton(bool) override {}
    void ActivateHitMark(bool) override {}
    void OnScreenClick(const Vector3&) override {}
    void ToggleCrosshair(bool) override {}
    // The type goes on unchanged; StandinDefaultView decides which objects to show for it.
    void ChangeRightControlPanel(RightControllPanelType type) override { defaultView->ChangeRightControlPanel(type); }

private:
    Inject<IDefaultView> defaultView;
};
static const ComponentClass<StandinDefaultUIController> componentClass{"DefaultUIController", Singleton};
