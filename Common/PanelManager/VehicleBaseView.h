#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Common/PanelManager/IVehicleView.h"

class SpriteImage;

// What the displays of all vehicles have in common.
class VehicleBaseView : public BaseView, public virtual IVehicleView
{
public:
    void CrossHairToggle(bool state) override { crossHair->SetActive(state); }
    void MainShootButtonToggle(bool state) override { mainShootButton->SetActive(state); }
    void SecondShootButtonToggle(bool state) override { secondShootButton->SetActive(state); }
    void SetMainShootButtonIcon(Sprite* icon) override;
    void SetSecondShootButtonIcon(Sprite* icon) override;

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> crossHair;
    Ref<SceneObject> mainShootButton;
    Ref<SceneObject> secondShootButton;
    Ref<SpriteImage> mainShootButtonIcon;
    Ref<SpriteImage> secondButtonIcon;

    Sprite* ownShootIcon = nullptr; // as designers have set it
};
