/*
 * Switches three scene objects so that the controls fit the way the player moves.
 * ChangeRightControlPanel sets them together, while ToggleJumpInWaterButton touches the jump
 * button alone. Both write the same button, so the later call wins.
 */
#include "Common/PanelManager/BaseView.h"
#include "Mission/DefaultUI/IDefaultUIController.h"

// Knows the controls of a walker and those of a swimmer.
class StandinDefaultView final : public BaseView, public IDefaultView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void ToggleInteractButton(bool) override {}
    void ToggleAerostatBind(bool) override {}
    void ToggleAerostatUnbind(bool) override {}
    // Lets the jump button appear while the swimming panel is on, until the next
    // ChangeRightControlPanel sets it anew.
    void ToggleJumpInWaterButton(bool show) override { jumpButton->SetActive(show); }
    void ToggleParachuteButton(bool) override {}
    void ToggleSelfieStickButton(bool) override {}
    void SetInteractButtonSprite(Sprite*) override {}
    void ToggleCrosshair(bool) override {}
    void ChangeRightControlPanel(RightControllPanelType type) override
    {
        // Any type other than Swimming counts as walking. Swimming gives jump off, walking off,
        // swimming on; any other value gives on, on, off.
        const bool isSwimming = type == RightControllPanelType::Swimming;
        jumpButton->SetActive(!isSwimming);
        walkingPanel->SetActive(!isSwimming);
        swimmingPanel->SetActive(isSwimming);
    }
    void SetCrosshairScatter(float) override {}
    void ControllHitMark(bool, float, bool) override {}
    void SetShootButtonState(bool) override {}

    void Describe(Fields& fields) override
    {
        fields("jumpButton", jumpButton)("walkingPanel", walkingPanel)("swimmingPanel", swimmingPanel);
    }

private:
    // These three are filled through Describe and used without a check, so they must be assigned
    // in the scene.
    Ref<SceneObject> jumpButton;
    Ref<SceneObject> walkingPanel;
    Ref<SceneObject> swimmingPanel;
};
static const ComponentClass<StandinDefaultView> componentClass{"DefaultView"};
