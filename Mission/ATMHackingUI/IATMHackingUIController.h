#pragma once

#include "Common/PanelManager/IView.h"
#include "Engine/Maths/Vector.h"

#include <vector>

// The player leads a handle along a path without leaving it.
class IATMHackingUIController : public virtual IUIController
{
public:
    virtual void SetCriticalDistance(float value) = 0;
    virtual void SetScheme(const std::vector<Vector2>& newScheme) = 0;

    // Since the last check.
    virtual bool CheckDistance() = 0;

    // Whether the handle has reached the end.
    virtual bool CheckDestination() const = 0;
    virtual void SetTime(float value) = 0;
    virtual void ResetScheme() = 0;
};

class IATMHackingView : public virtual IView
{
public:
    // Of the area for the path.
    virtual float Width() const = 0;
    virtual float Height() const = 0;

    virtual void SetTime(int time) = 0;
    virtual void CreateGraphicScheme(const std::vector<Vector2>& scheme, float width) = 0;
    virtual void ClearGraphicScheme() = 0;
    virtual Vector3 GetHandlePosition() const = 0;
    virtual void SetStartHandlePosition(const Vector3& position) = 0;
    virtual void ResetPosition() = 0;

    // By a stick or keys. A finger that drags it goes first.
    virtual void MoveHandle(Vector2 way) = 0;
};
