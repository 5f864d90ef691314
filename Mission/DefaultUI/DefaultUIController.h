#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Mission/Camera/IAimAssistManager.h"
#include "Mission/DefaultUI/InteractSprite.h"
#include "Mission/Inventory/IInventoryManager.h"

class DefaultUIController final : public BaseUIController, public IDefaultUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<IDefaultView>;

    void ToggleInteractButton(bool show) override;
    void ChangeInteractButtonType(InteractButtonType type) override;
    InteractButtonType GetInteractButtonType() const override { return currentInteractButtonType; }
    void SetCrosshairScatter(float scatter) override { view->SetCrosshairScatter(scatter); }
    void ToggleAerostatButton(AerostatButtonType type) override;
    void ToggleParachuteButton(bool show) override { view->ToggleParachuteButton(show); }
    void ToggleSelfieStickButton(bool show) override { view->ToggleSelfieStickButton(show); }
    void ActivateHitMark(bool isCritical) override;
    void OnScreenClick(const Vector3& screenPoint) override;
    void ToggleCrosshair(bool show) override { view->ToggleCrosshair(show); }
    void ChangeRightControlPanel(RightControllPanelType type) override { view->ChangeRightControlPanel(type); }

    void PostResolved() override;
    void OnOpen() override;
    void Frame() override;
    void Describe(Fields& fields) override { fields("interactButtonSprites", interactButtonSprites); }

private:
    struct HitMark
    {
        bool isShown = false;
        bool isCritical = false;
        float alpha = 0.0f;
        float time = 0.0f; // seconds since the hit
    };

    void HideHitMark();

    std::vector<InteractSprite> interactButtonSprites; // set by designers

    Inject<IDefaultView> view;
    Inject<IAimAssistManager> aimAssistManager;
    Inject<IInventoryManager> inventoryManager;

    bool currentInteractButtonStatus = false;
    InteractButtonType currentInteractButtonType = InteractButtonType::None;
    HitMark hitMark;
    Vector3 lastClickPosition;
    double lastClickTime = -1.0; // game time
};
