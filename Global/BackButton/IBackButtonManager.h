#pragma once

#include "Bindero/Core/IBean.h"

class IPanelManager;

// A view that acts on the device's back button itself. Other pop-ups are closed by it.
class IBackButtonListener
{
public:
    virtual ~IBackButtonListener() = default;

    // isSceneContext: while a mission is loaded.
    virtual void BackButtonClicked(bool isSceneContext) = 0;
};

class IBackButtonManager : public virtual IBean
{
public:
    virtual void BackButtonClicked() = 0;

    // The button does nothing while something covers the game that isn't its own.
    virtual void Hold(bool isHeld) = 0;

    // Told by each panel manager at its start.
    virtual void PanelManagerResolved(IPanelManager& panelManager) = 0;
};
