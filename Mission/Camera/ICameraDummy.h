#pragma once

#include "Bindero/Core/IBean.h"
#include "Mission/Camera/ICameraBehaviour.h"

// Stands in for the camera to find out whether it has room.
class ICameraDummy : public virtual IBean
{
public:
    // targetPosition: where the camera looks from. maxOffset: how far it must move towards that point.
    virtual bool PostureIsClear(SceneObject* followTransform, const Vector3& targetPosition, float& maxOffset) = 0;
    bool PostureIsClear(const Vector3& targetPosition, float& maxOffset)
    {
        return PostureIsClear(nullptr, targetPosition, maxOffset);
    }

    virtual void SetPosture(const CameraPosture& posture) = 0;
    virtual CameraPosture GetPosture() const = 0;
    virtual void ChangeSize(float halfWidth, float halfHeight) = 0;

    // From its origin to its front.
    virtual float GetSize() const = 0;
    virtual void ChangeNearPlaneOffset(float offset) = 0;
    virtual Vector3 GetLastCollisionNormal() const = 0;
};
