#pragma once

#include "Bindero/Core/Mocks.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"

// A camera that tests put somewhere. What it follows is the latest target.
class StillCamera final : public ICameraManager
{
public:
    static inline Vector3 position;

    SceneObject* SetFollowTarget(SceneObject* newTarget, bool) override
    {
        SceneObject* before = target.Get();
        target = newTarget;
        return before;
    }
    void SetFollowTargetBounds(const BoundsInfo&) override {}
    void SetFollowTargetBounds(const Vector3&, const Vector3&) override {}
    void SetMode(std::string_view, bool) override {}
    void SetMode(std::string_view, std::string_view, bool) override {}
    void SetConfig(std::string_view) override {}
    void ResetMode() override {}
    void SetCameraState(bool) override {}
    SceneObject* GetFollowTarget() const override { return target.Get(); }
    ICameraBehaviour* GetCurrentMode() const override { return nullptr; }
    BoundsInfo GetFollowTargetBounds() const override { return {}; }
    void SetCrosshairPosition(const Vector2&) override {}
    Ray GetShootRay() const override { return {position, Vector3::Forward}; }
    Vector3 GetGameCameraPosition() const override { return position; }
    Vector3 GetGameCameraForward() const override { return Vector3::Forward; }
    Quaternion GetGameCameraRotation() const override { return {}; }
    SceneObject& GetGameCameraTransform() const override { throw std::logic_error("The still camera has no object"); }
    void GetNearClipPlaneSize(float& halfWidth, float& halfHeight) const override { halfWidth = halfHeight = 0.0f; }
    void StartCameraEffect(CameraEffect) override {}
    void StopCameraEffect() override {}
    void SetTransparencyAffectedMaterials(const std::vector<Material*>&) override {}
    Vector3 WorldToViewportPoint(const Vector3& point) const override { return point; }
    Vector3 ViewportToScreenPoint(const Vector3& point) const override { return point; }
    Vector3 WorldToScreenPoint(const Vector3& point) const override { return point; }
    void SetCameraSensitivity(float) override {}
    float GetCameraSensitivity() const override { return 1.0f; }
    CameraRayResult GetCameraFocus(float) const override { return {}; }
    CameraRayResult CastCameraRayByScreenPoint(const Vector3&) const override { return {}; }
    float GetSpeedMultiplier() const override { return 1.0f; }
    bool IsCurrentModeForPlayer() const override { return false; }
    bool IsInCameraFrustrum(const Vector3&) const override { return true; }
    void ResetCameraToDefaultPosition() override {}

private:
    Ref<SceneObject> target;
};
inline const MockClass<ICameraManager, StillCamera> stillCamera;
