#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"

class SceneObject;

// The places for views on a canvas. Pop-ups pile up; the others are replaced by the next one.
NAMED_ENUM(ViewType, Content = 0, Toolbar = 1, PopUp = 2, Banner = 3)

// What stands behind a view.
class IUIController : public virtual IBean
{
public:
    virtual void OnOpen() = 0;
    virtual void OnClose() = 0;
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
};

// A screen, or a part of one.
class IView : public virtual IBean
{
public:
    virtual void Open() = 0;
    virtual void Close() = 0;
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
    virtual IUIController* GetCurrentController() const = 0;
    virtual SceneObject& GetSceneObject() const = 0;
    virtual ViewType GetViewType() const = 0;

    // Whether the view takes the focus from those below it.
    virtual bool IsOverlapFocus() const = 0;

    virtual bool IsActive() const = 0;

    // Lets go of all controls that are held down.
    virtual void ResetInputCallers() = 0;
};

// A component within a view that follows its focus.
class IFocusHandler : public virtual Tracked
{
public:
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
};
