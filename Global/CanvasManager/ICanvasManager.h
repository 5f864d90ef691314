#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

class IPanelManager;

// The screens of the menu.
NAMED_ENUM(GlobalView, Menu = 0, Shop = 1, Map = 2, IAPCredits = 3)

class PauseEvent : public BaseEvent
{
};

// A screen of the menu has paused the game.
class PauseActivateEvent : public PauseEvent
{
};

// The game goes on.
class PauseDeactivateEvent : public PauseEvent
{
};

struct PauseEventParametrs
{
};

// The canvas of a mission.
class ISceneCanvas : public virtual IBean
{
public:
    virtual void OpenSceneView() = 0;
    virtual void CloseSceneView() = 0;
    virtual void OpenWaitingPanel() = 0;
};

// The canvas of the menu.
class IGlobalCanvas : public virtual IBean
{
public:
    virtual void OpenGlobalView(GlobalView type) = 0;
    virtual void CloseGlobalView() = 0;

    // Makes room for the banner at the bottom.
    virtual void CalculateSizeForBanner(bool showBanner) = 0;
    virtual Vector2 GetBannerPanelSize(bool showBanner) const = 0;

    virtual void OpenWaitingPanel() = 0;
};

// Leads from the game into the menu and back.
class ICanvasManager : public virtual IBean, public IEventController<PauseEvent, PauseEventParametrs>
{
public:
    // Told by the canvas of a mission at its start.
    virtual void SetSceneCanvas(ISceneCanvas& sceneCanvas) = 0;

    virtual void OpenSceneView() = 0;
    virtual void OpenGlobalView(GlobalView type) = 0;

    // Another screen while the menu is open.
    virtual void OpenView(GlobalView type) = 0;

    // Told by each panel manager at its start.
    virtual void PanelManagerResolved(IPanelManager& panelManager) = 0;

    virtual void ResetAllActiveInputCallers() = 0;
    virtual void OpenWaitingPanel() = 0;
};
