#include "Bindero/Core/Inject.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"

#include <utility>

// Looks at the city from where its designers put it. While there is no player either, it ends the loading.
class StandinCameraManager final : public Component, public ICameraManager, public IPostResolved
{
public:
    void PostResolved() override
    {
        loadSceneManager->AddListener<LoadSceneEvent>(this, &StandinCameraManager::OnSceneLoad);
    }
    void Describe(Fields& fields) override { fields("camera", camera); }

    SceneObject* SetFollowTarget(SceneObject* target, bool) override { return std::exchange(followTarget, target); }
    void SetFollowTargetBounds(const BoundsInfo&) override {}
    void SetFollowTargetBounds(const Vector3&, const Vector3&) override {}
    void SetMode(std::string_view, bool) override {}
    void SetMode(std::string_view, std::string_view, bool) override {}
    void SetConfig(std::string_view) override {}
    void ResetMode() override {}
    void SetCameraState(bool state) override { camera->Object().SetActive(state); }
    SceneObject* GetFollowTarget() const override { return followTarget; }
    ICameraBehaviour* GetCurrentMode() const override { return nullptr; }
    BoundsInfo GetFollowTargetBounds() const override { return {}; }
    void SetCrosshairPosition(const Vector2&) override {}
    Ray GetShootRay() const override { return {GetGameCameraPosition(), GetGameCameraForward()}; }
    Vector3 GetGameCameraPosition() const override { return camera->Object().Position(); }
    Vector3 GetGameCameraForward() const override { return camera->Object().Forward(); }
    Quaternion GetGameCameraRotation() const override { return camera->Object().Rotation(); }
    SceneObject& GetGameCameraTransform() const override { return camera->Object(); }
    void GetNearClipPlaneSize(float& halfWidth, float& halfHeight) const override { halfWidth = halfHeight = 0.0f; }
    void StartCameraEffect(CameraEffect) override {}
    void StopCameraEffect() override {}
    void SetTransparencyAffectedMaterials(const std::vector<Material*>&) override {}
    Vector3 WorldToViewportPoint(const Vector3& point) const override { return camera->WorldToViewport(point); }
    Vector3 ViewportToScreenPoint(const Vector3& point) const override { return camera->ViewportToScreen(point); }
    Vector3 WorldToScreenPoint(const Vector3& point) const override { return camera->WorldToScreen(point); }
    void SetCameraSensitivity(float) override {}
    float GetCameraSensitivity() const override { return 1.0f; }
    CameraRayResult GetCameraFocus(float) const override { return {}; }
    CameraRayResult CastCameraRayByScreenPoint(const Vector3&) const override { return {}; }
    float GetSpeedMultiplier() const override { return 1.0f; }
    bool IsCurrentModeForPlayer() const override { return false; }
    bool IsInCameraFrustrum(const Vector3&) const override { return true; }
    void ResetCameraToDefaultPosition() override {}

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs)
    {
        if (parametrs.sceneContainer->sceneType == SceneType::Location)
            loadingUIController->CloseLoading();
    }

    Ref<Camera> camera;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ILoadingUIController> loadingUIController;

    SceneObject* followTarget = nullptr;
};
static const ComponentClass<StandinCameraManager> componentClass{"StandinCameraManager", Singleton};
