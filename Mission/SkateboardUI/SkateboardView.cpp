/*
 * Switches the interact button, the shoot button and the crosshair on and off and swaps the
 * interact sprite. Each call acts on one element alone, and no status is kept here, so callers
 * decide what is shown.
 */
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/SpriteImage.h"
#include "Mission/SkateboardUI/ISkateboardUIController.h"

// The controls of a player on a skateboard.
class SkateboardView final : public BaseView, public ISkateboardView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void ToggleInteractButton(bool status) override { interactButton->SetActive(status); }
    void SetInteractButtonSprite(Sprite* sprite) override { interactButtonImage->SetSprite(sprite); }
    void CrossHairToggle(bool state) override { crossHair->SetActive(state); }
    void MainShootButtonToggle(bool state) override { shootButton->SetActive(state); }

    void Describe(Fields& fields) override
    {
        // The interact button has two entries, the object that is switched and the image whose
        // sprite changes, and both have to be set.
        fields("interactButton", interactButton)("interactButtonImage", interactButtonImage);
        fields("shootButton", shootButton)("crossHair", crossHair);
    }

private:
    // Set by designers
    Ref<SceneObject> interactButton;
    Ref<SpriteImage> interactButtonImage;
    Ref<SceneObject> shootButton;
    Ref<SceneObject> crossHair;

    Inject<ISkateboardUIController> controller;
};
static const ComponentClass<SkateboardView> componentClass{"SkateboardView"};
