#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/Component.h"
#include "Engine/Picture/Camera.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/Camera/AimAssistController.h"
#include "Mission/Camera/CameraFovController.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/CameraTransform.h"
#include "Mission/Camera/EffectHandler.h"
#include "Mission/Camera/IAimAssistManager.h"
#include "Mission/Camera/ICameraBehaviour.h"
#include "Mission/Camera/ObstacleFader.h"
#include "Mission/Camera/TransparencyHandler.h"

#include <optional>

class ICameraBoundsManager;
class ICurrentActorProcessor;
class IMapManager;
class IPreferenceManager;

// Moves the game camera as its current behaviour says. The behaviours are components below it; the first one is the
// default.
class CameraManager final : public Component, public ICameraManager, public IAimAssistManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IInputManager, ICurrentActorProcessor>;

    void PostResolved() override;

    SceneObject* SetFollowTarget(SceneObject* target, bool interpolate) override;
    void SetFollowTargetBounds(const BoundsInfo& bounds) override;
    void SetFollowTargetBounds(const Vector3& center, const Vector3& bounds) override;
    void SetMode(std::string_view modeName, bool interpolate) override { SetMode(modeName, "", interpolate); }
    void SetMode(std::string_view modeName, std::string_view configName, bool interpolate) override;
    void SetConfig(std::string_view configName) override;
    void ResetMode() override;
    void SetCameraState(bool state) override;

    SceneObject* GetFollowTarget() const override { return followTarget.Get(); }
    ICameraBehaviour* GetCurrentMode() const override { return currentBehaviour; }
    BoundsInfo GetFollowTargetBounds() const override;

    void SetCrosshairPosition(const Vector2& position) override;
    Ray GetShootRay() const override;
    Vector3 GetGameCameraPosition() const override;
    Vector3 GetGameCameraForward() const override;
    Quaternion GetGameCameraRotation() const override;
    SceneObject& GetGameCameraTransform() const override;
    void GetNearClipPlaneSize(float& halfWidth, float& halfHeight) const override;

    void StartCameraEffect(CameraEffect effect) override { effectHandler.StartCameraEffect(effect); }
    void StopCameraEffect() override { effectHandler.StopCameraEffect(); }
    void SetTransparencyAffectedMaterials(const std::vector<Material*>& materials) override;

    Vector3 WorldToViewportPoint(const Vector3& point) const override { return vessaCamera->WorldToViewport(point); }
    Vector3 ViewportToScreenPoint(const Vector3& point) const override { return vessaCamera->ViewportToScreen(point); }
    Vector3 WorldToScreenPoint(const Vector3& point) const override { return vessaCamera->WorldToScreen(point); }

    void SetCameraSensitivity(float sensitivity) override;
    float GetCameraSensitivity() const override { return cameraSensivityMultiplier; }

    CameraRayResult GetCameraFocus(float rayDistance) const override;
    CameraRayResult CastCameraRayByScreenPoint(const Vector3& point) const override;

    float GetSpeedMultiplier() const override;
    bool IsCurrentModeForPlayer() const override;
    bool IsInCameraFrustrum(const Vector3& point) const override;
    void ResetCameraToDefaultPosition() override;

    void ClickedOnScreen(const Vector3& screenPoint) override;
    bool UsesAimAssist() const override;
    void TurnTo(const Vector3& place) override;

    void Describe(Fields& fields) override;
    void PhysicsStep() override;
    void LateFrame() override;

private:
    void FindBehaviours();
    void FindCamera();
    ICameraBehaviour* FindBehaviour(std::string_view name) const;

    void OnHorizontal(float value) { swipe.x = value; }
    void OnVertical(float value) { swipe.y = value; }
    void FollowSwipe();
    Vector2 TakeInput();
    void OnPauseEnd(const PauseEventParametrs&) { LoadSettings(); }
    void OnQualityChange(const QualityChangeEventParametrs&);
    void LoadSettings();
    void SetClipDistances();
    void SetNearClipDistance(float metres);
    void ResizeDummy();

    bool TurnsWithPlayer() const; // not with a vehicle or the like
    void StartBlend();
    void MeasureTargetSpeed();
    void MoveCamera(UpdateLoop loop);
    void FindPosture(const Vector2& moveInput, bool useRawInput);
    void PlaceCamera();
    void ShowSurroundings();
    CameraRayResult GetRayFocus(const Ray& ray, float distance) const;

    // Set by designers
    Ref<SceneObject> followTarget;
    Ref<Camera> vessaCamera;        // the game camera; else the main one of the scene
    Ref<Camera> vessaLowCityCamera; // draws what is too far for the game camera; may be missing
    TransparencyProcessInfo transparancyProcessInfo;
    ObstacleFader obstacleFader;
    LayerMask focusLayerMask;       // of what the crosshair finds
    float maxFocusDistance = -1.0f; // metres; 0 or less is as far as the camera sees

    Inject<IInputManager> inputManager;
    Inject<ICameraDummy> cameraDummy;
    Inject<IMapManager> mapManager;
    Inject<IQualityManager> qualityManager;
    Inject<IWaterManager> waterManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;
    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<ICameraBoundsManager> cameraBoundsManager;

    std::vector<ICameraBehaviour*> cachedBehaviours; // the first is the default
    ICameraBehaviour* currentBehaviour = nullptr;    // none before the start

    Vector2 swipe;     // the way of the finger in each frame, until it is told another
    Vector2 wayToTurn; // of the finger, which the view has yet to follow
    int64_t lastFrame = 0;
    CameraPosture currentPosture;
    float nearClip = 0.3f;     // metres, unless the camera looks through a wall
    float dummyAspect = 0.0f;  // of the picture that the dummy fits
    Vector3 crosshairPosition; // in the viewport; z is the near distance
    EffectHandler effectHandler;
    TransparencyHandler transparencyHandler;
    std::optional<CameraFovController> cameraFovController;
    std::optional<AimAssistController> aimAssistController;

    float cameraSensivityMultiplier = 1.0f;
    bool useAimAssist = true;
    float cameraTargetSpeed = 0.0f; // metres in the last physics step
    Vector3 cameraTargetLastPos;
    CameraRayResult lastFocus; // as of the last physics step

    CameraTransform oldCameraTransform;
    bool transition = false; // from the old view to the behaviour's
};
