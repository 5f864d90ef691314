#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Shapes.h"

// The camera that shows models in the menu.
class IUICameraManager : public virtual IBean
{
public:
    virtual Vector3 GetCameraPosition() const = 0;

    // In degrees.
    virtual Vector3 GetCameraRotation() const = 0;
    virtual Vector3 GetCameraRightDirection() const = 0;
    virtual float GetFarClipPlane() const = 0;

    // x and y from 0 to 1, z the distance from the camera.
    virtual Vector3 ViewportToWorldPoint(const Vector3& point) const = 0;

    virtual void SetMenuCameraState(bool state) = 0;
    virtual void SetCameraPosition(const Vector3& position) = 0;
    virtual void SetCameraRotation(const Vector3& eulerAngles) = 0;

    // The part of the screen, from 0 to 1, that its field of view fills.
    virtual const Rect& GetCameraFrame() const = 0;
    virtual void SetCameraFrame(const Rect& viewport) = 0;
};
