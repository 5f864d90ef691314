#pragma once

#include "Common/PanelManager/IView.h"
#include "Engine/Maths/Vector.h"

class Sprite;

NAMED_ENUM(InteractButtonType, None = 0, Car = 10, SkateBoard = 20)
NAMED_ENUM(AerostatButtonType, None = 0, Bind = 10, Unbind = 20)
NAMED_ENUM(RightControllPanelType, Walking = 0, Swimming = 1, Ragdoll = 2, Fly = 3, Parachute = 4, Climb = 5)

// The controls of a player who is in no vehicle.
class IDefaultUIController : public virtual IUIController
{
public:
    virtual void ToggleInteractButton(bool show) = 0;
    virtual void ChangeInteractButtonType(InteractButtonType type) = 0;
    virtual InteractButtonType GetInteractButtonType() const = 0;
    virtual void SetCrosshairScatter(float scatter) = 0;
    virtual void ToggleAerostatButton(AerostatButtonType type) = 0;
    virtual void ToggleParachuteButton(bool show) = 0;
    virtual void ToggleSelfieStickButton(bool show) = 0;
    virtual void ActivateHitMark(bool isCritical) = 0;

    // In pixels.
    virtual void OnScreenClick(const Vector3& screenPoint) = 0;
    virtual void ToggleCrosshair(bool show) = 0;
    virtual void ChangeRightControlPanel(RightControllPanelType type) = 0;
};

class IDefaultView : public virtual IView
{
public:
    virtual void ToggleInteractButton(bool show) = 0;
    virtual void ToggleAerostatBind(bool show) = 0;
    virtual void ToggleAerostatUnbind(bool show) = 0;
    virtual void ToggleJumpInWaterButton(bool show) = 0;
    virtual void ToggleParachuteButton(bool show) = 0;
    virtual void ToggleSelfieStickButton(bool show) = 0;
    virtual void SetInteractButtonSprite(Sprite* sprite) = 0;
    virtual void ToggleCrosshair(bool show) = 0;
    virtual void ChangeRightControlPanel(RightControllPanelType type) = 0;
    virtual void SetCrosshairScatter(float scatter) = 0;
    virtual void ControllHitMark(bool status, float alpha, bool isCritical) = 0;
    virtual void SetShootButtonState(bool state) = 0;
};
