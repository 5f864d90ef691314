/*
 * Divides the skateboard's screen in two: the controller is told the type of the interact button,
 * while the view gets a ready sprite and plain switches.
 */
#pragma once

#include "Mission/DefaultUI/IDefaultUIController.h"

class ISkateboardUIController : public virtual IUIController
{
public:
    virtual void ToggleInteractButton(bool status) = 0;
    virtual void ChangeInteractButtonType(InteractButtonType newType) = 0;
};

class ISkateboardView : public virtual IView
{
public:
    virtual void ToggleInteractButton(bool status) = 0;
    virtual void SetInteractButtonSprite(Sprite* sprite) = 0;
    virtual void CrossHairToggle(bool state) = 0;
    virtual void MainShootButtonToggle(bool state) = 0;
};
