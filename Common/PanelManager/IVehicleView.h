#pragma once

#include "Common/PanelManager/IView.h"

class Sprite;

// What is on the screen while the player drives.
class IVehicleView : public virtual IView
{
public:
    virtual void CrossHairToggle(bool state) = 0;
    virtual void MainShootButtonToggle(bool state) = 0;
    virtual void SecondShootButtonToggle(bool state) = 0;
    virtual void SetMainShootButtonIcon(Sprite* icon) = 0; // none: that for a gun in the hand
    virtual void SetSecondShootButtonIcon(Sprite* icon) = 0;
};
