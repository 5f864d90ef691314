#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Maths/Shapes.h"

#include <string_view>
#include <vector>

class ICameraBehaviour;
class Material;
class SceneObject;
struct CameraRayResult;

NAMED_ENUM(CameraEffect, None = 0, Hit = 100, Run = 200)

// The box of the followed body that the camera keeps in sight.
struct BoundsInfo
{
    Vector3 center;
    Vector3 bounds;
};

// The game camera. The names of its behaviours are in CameraBehaviourNames.
class ICameraManager : public virtual IBean
{
public:
    // Returns the target before.
    virtual SceneObject* SetFollowTarget(SceneObject* target, bool interpolate) = 0;
    virtual void SetFollowTargetBounds(const BoundsInfo& bounds) = 0;
    virtual void SetFollowTargetBounds(const Vector3& center, const Vector3& bounds) = 0;

    // An empty name, or that of the current behaviour, changes the configuration only.
    virtual void SetMode(std::string_view modeName, bool interpolate) = 0;
    virtual void SetMode(std::string_view modeName, std::string_view configName, bool interpolate) = 0;
    virtual void SetConfig(std::string_view configName) = 0;
    virtual void ResetMode() = 0;

    virtual void SetCameraState(bool state) = 0;

    virtual SceneObject* GetFollowTarget() const = 0;
    virtual ICameraBehaviour* GetCurrentMode() const = 0;
    virtual BoundsInfo GetFollowTargetBounds() const = 0;

    // In the viewport, 0 to 1.
    virtual void SetCrosshairPosition(const Vector2& position) = 0;

    // Through the crosshair.
    virtual Ray GetShootRay() const = 0;

    // Without a camera: zero, and the identity.
    virtual Vector3 GetGameCameraPosition() const = 0;
    virtual Vector3 GetGameCameraForward() const = 0;
    virtual Quaternion GetGameCameraRotation() const = 0;
    virtual SceneObject& GetGameCameraTransform() const = 0;

    // In metres.
    virtual void GetNearClipPlaneSize(float& halfWidth, float& halfHeight) const = 0;

    virtual void StartCameraEffect(CameraEffect effect) = 0;
    virtual void StopCameraEffect() = 0;

    // What fades when it stands between the camera and its target.
    virtual void SetTransparencyAffectedMaterials(const std::vector<Material*>& materials) = 0;

    // z is the distance from the camera. Screen points are in pixels from the lower left corner.
    virtual Vector3 WorldToViewportPoint(const Vector3& point) const = 0;
    virtual Vector3 ViewportToScreenPoint(const Vector3& point) const = 0;
    virtual Vector3 WorldToScreenPoint(const Vector3& point) const = 0;

    // 0.05 to 1, and saved.
    virtual void SetCameraSensitivity(float sensitivity) = 0;
    virtual float GetCameraSensitivity() const = 0;

    // What the crosshair points at. With a distance of 0 or less: as of the last physics step.
    virtual CameraRayResult GetCameraFocus(float rayDistance) const = 0;
    virtual CameraRayResult CastCameraRayByScreenPoint(const Vector3& point) const = 0;

    virtual float GetSpeedMultiplier() const = 0;

    // Whether the player aims in the current behaviour.
    virtual bool IsCurrentModeForPlayer() const = 0;

    virtual bool IsInCameraFrustrum(const Vector3& point) const = 0;
    virtual void ResetCameraToDefaultPosition() = 0;
};
