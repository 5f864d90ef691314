#pragma once

#include "Common/Input/InputShootButton.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/CanvasGroup.h"
#include "Engine/Interface/SpriteImage.h"
#include "Mission/DefaultUI/IDefaultUIController.h"

#include <vector>

// The controls of a player who is in no vehicle.
class DefaultView final : public BaseView, public IDefaultView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void ToggleInteractButton(bool show) override { interactButton->SetActive(show); }
    void ToggleAerostatBind(bool show) override { aerostatBindButton->SetActive(show); }
    void ToggleAerostatUnbind(bool show) override { aerostatUnbindButton->SetActive(show); }
    void ToggleJumpInWaterButton(bool show) override { jumpInWaterButton->SetActive(show); }
    void ToggleParachuteButton(bool show) override { parachuteButton->SetActive(show); }
    void ToggleSelfieStickButton(bool show) override { selfieStickButton->SetActive(show); }
    void SetInteractButtonSprite(Sprite* sprite) override { interactButtonImage->SetSprite(sprite); }
    void ToggleCrosshair(bool show) override { crosshair->SetActive(show); }
    void ChangeRightControlPanel(RightControllPanelType type) override;
    void SetCrosshairScatter(float scatter) override;
    void ControllHitMark(bool status, float alpha, bool isCritical) override;
    void SetShootButtonState(bool state) override;

    void PostResolved() override;
    void Describe(Fields& fields) override;
    void SwitchedOff() override { downEventData = nullptr; }

private:
    // What lies below the right thumb.
    struct RightControll
    {
        RightControllPanelType type = RightControllPanelType::Walking;
        Ref<SceneObject> panel;
        bool sprintStatus = true; // whether one can sprint

        void Describe(Fields& fields) { fields("type", type)("panel", panel)("sprintStatus", sprintStatus); }
    };

    void TouchPadPointerDown(Pointer& pointer);
    void TouchPadPointerUp(Pointer& pointer);
    void SetGrenadeVisible(bool visible) { grenadeButton->SetActive(visible); }

    // Set by designers
    Ref<SceneObject> interactButton;
    Ref<SpriteImage> interactButtonImage;
    Ref<SceneObject> aerostatBindButton;
    Ref<SceneObject> aerostatUnbindButton;
    Ref<SceneObject> sprintButton;
    Ref<SceneObject> jumpInWaterButton;
    Ref<SceneObject> parachuteButton;
    Ref<SceneObject> selfieStickButton;
    Ref<SceneObject> grenadeButton;
    std::vector<Ref<InputShootButton>> shootButtons;
    std::vector<RightControll> rightControllPanels;
    Ref<SceneObject> crosshair;
    std::vector<Ref<SpriteImage>> crosshairParts;
    Ref<CanvasGroup> hitMark;
    std::vector<Ref<SpriteImage>> hitMarkImages;
    Colour normalHitColor;
    Colour criticalHitColor;

    Inject<IDefaultUIController> controller;

    std::vector<Vector2> crosshairPartsDefaultPositions;
    const RightControll* currentRightControllPanel = nullptr;
    Pointer* downEventData = nullptr; // the finger on the free part of the screen
};
