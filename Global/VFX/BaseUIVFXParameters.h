#pragma once

#include "Common/UICamera/IUICameraManager.h"
#include "Engine/Interface/LayoutRect.h"
#include "Global/VFX/VFXParameters.h"

// Before an element of the interface, as the camera of the menu sees it.
class BaseUIVFXParameters final : public VFXParameters
{
public:
    BaseUIVFXParameters(std::string_view type, LayoutRect& targetRect, const Vector3& viewPosition,
                        IUICameraManager& uiCam)
        : VFXParameters(type, targetRect.Object().InstanceId()), targetRect(&targetRect), uiCameraManger(&uiCam),
          halfFar(uiCam.GetFarClipPlane() * 0.5f)
    {
        SetViewPosition(viewPosition);
    }

    LayoutRect* TargetRect() const { return targetRect.Get(); }
    const Vector3& WorldPosition() const { return worldPosition; }

    // From 0 to 1 in the camera's picture. The depth is always half of what the camera sees.
    const Vector3& ViewPosition() const { return viewPosition; }
    void SetViewPosition(const Vector3& position)
    {
        viewPosition = {position.x, position.y, halfFar};
        worldPosition = uiCameraManger->ViewportToWorldPoint(viewPosition);
    }

private:
    Ref<LayoutRect> targetRect;
    Vector3 worldPosition;
    Vector3 viewPosition;
    IUICameraManager* uiCameraManger;
    float halfFar;
};
