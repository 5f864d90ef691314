#include "Mission/Camera/CameraManager.h"

#include "Common/Map/IMapManager.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"
#include "Mission/Camera/ICameraBoundsManager.h"
#include "Mission/Camera/ICameraDummy.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/Water/IWaterManager.h"

static const ComponentClass<CameraManager> componentClass{"CameraManager", Singleton};

namespace
{
constexpr float DefaultCameraSensitivityValue = 1.0f;
constexpr float MinCameraSensivityValue = 0.05f;
constexpr float MaxCameraSensivityValue = 1.0f;
constexpr float SmallestSwipe = 1e-4f; // of the screen's longer side: a fraction of a pixel

// Metres. The camera of the distant city begins a little before the game camera ends.
constexpr float LowCityCameraFarClip = 1500.0f;
constexpr float LowCityCameraNearClipDifference = 20.0f;
constexpr float NearClipOnFoot = 0.3f;
constexpr float NearClipInCar = 0.1f;
constexpr float CameraTargetHeight = 1.7f; // of a standing person
constexpr float LyingTargetHeight = 0.3f;

// Seconds
constexpr float TransitionSpeed = 0.1f;
constexpr float TransitionTimeMax = 1.0f;

// Under a parachute the view leans. Whatever comes next begins with a level horizon.
CameraPosture LevelPosture(CameraPosture posture)
{
    posture.rotation = CameraUtils::WithoutRoll(posture.rotation);
    return posture;
}
}

void CameraManager::Describe(Fields& fields)
{
    fields("followTarget", followTarget)("vessaCamera", vessaCamera)("vessaLowCityCamera", vessaLowCityCamera);
    fields("transparancyProcessInfo", transparancyProcessInfo)("obstacleFader", obstacleFader);
    fields("focusLayerMask", focusLayerMask)("maxFocusDistance", maxFocusDistance);
}

// Start

void CameraManager::PostResolved()
{
    LoadSettings();
    FindBehaviours();
    inputManager->SubscribeToInputEvent(InputType::Horizontal, this, &CameraManager::OnHorizontal);
    inputManager->SubscribeToInputEvent(InputType::Vertical, this, &CameraManager::OnVertical);
    canvasManager->AddListener<PauseDeactivateEvent>(this, &CameraManager::OnPauseEnd);
    FindCamera();
    if (!vessaCamera)
        return;

    aimAssistController.emplace(*this, *npcManager, *pedestrianManager, *vessaCamera);
    SetClipDistances();
    qualityManager->AddListener<QualityChangeEvent>(this, &CameraManager::OnQualityChange);
    SetCrosshairPosition({0.5f, 0.5f});
    ResizeDummy();
    currentPosture = {GetGameCameraPosition(), GetGameCameraRotation()};
    cameraDummy->SetPosture(currentPosture);
    transparencyHandler.Init(transparancyProcessInfo);
    ResetMode();
}

void CameraManager::LoadSettings()
{
    cameraSensivityMultiplier = preferenceManager->LoadValue("CameraSensitivity", DefaultCameraSensitivityValue);
    useAimAssist = preferenceManager->LoadValue("UseAimAssist", true);
}

void CameraManager::FindBehaviours()
{
    for (ICameraBehaviour* behaviour : Object().GetAllInChildren<ICameraBehaviour>(true))
    {
        if (FindBehaviour(behaviour->GetName()))
            throw std::invalid_argument("There are two camera behaviours named " + std::string(behaviour->GetName()));
        cachedBehaviours.push_back(behaviour);
    }
}

void CameraManager::FindCamera()
{
    if (!vessaCamera)
        vessaCamera = Camera::Main();
    if (!vessaCamera)
        vessaCamera = Scenes::FindComponent<Camera>();
}

ICameraBehaviour* CameraManager::FindBehaviour(std::string_view name) const
{
    const auto found = std::ranges::find(cachedBehaviours, name, &ICameraBehaviour::GetName);
    return found != cachedBehaviours.end() ? *found : nullptr;
}

// The picture's size

void CameraManager::OnQualityChange(const QualityChangeEventParametrs&)
{
    SetClipDistances();
    ResizeDummy();
}

void CameraManager::SetClipDistances()
{
    vessaCamera->SetFarDistance(qualityManager->GetMaxFarClipPlane());
    if (!vessaLowCityCamera)
        return;
    vessaLowCityCamera->SetFarDistance(LowCityCameraFarClip);
    vessaLowCityCamera->SetNearDistance(
        std::max(vessaCamera->NearDistance(), vessaCamera->FarDistance() - LowCityCameraNearClipDifference));
}

void CameraManager::SetNearClipDistance(float metres)
{
    if (!vessaCamera)
        return;
    nearClip = metres;
    vessaCamera->SetNearDistance(metres);
    ResizeDummy();
}

void CameraManager::ResizeDummy()
{
    float halfWidth, halfHeight;
    GetNearClipPlaneSize(halfWidth, halfHeight);
    cameraDummy->ChangeNearPlaneOffset(nearClip);
    cameraDummy->ChangeSize(halfWidth, halfHeight);
    dummyAspect = vessaCamera->Aspect();
}

void CameraManager::GetNearClipPlaneSize(float& halfWidth, float& halfHeight) const
{
    const auto pointAt = [&](float x, float y) { return vessaCamera->ViewportToWorld({x, y, nearClip}); };
    const Vector3 centre = pointAt(0.5f, 0.5f);
    halfWidth = Distance(centre, pointAt(1.0f, 0.5f));
    halfHeight = Distance(centre, pointAt(0.5f, 1.0f));
}

// Target and behaviour

SceneObject* CameraManager::SetFollowTarget(SceneObject* target, bool interpolate)
{
    transparencyHandler.ClearMaterials();
    SceneObject* oldTarget = followTarget.Get();
    followTarget = target;
    if (target)
        cameraTargetLastPos = target->Position();
    if (currentBehaviour)
        currentBehaviour->SetNewTarget(target);
    if (interpolate)
        StartBlend();
    return oldTarget;
}

void CameraManager::SetFollowTargetBounds(const BoundsInfo& bounds)
{
    SetFollowTargetBounds(bounds.center, bounds.bounds);
}

void CameraManager::SetFollowTargetBounds(const Vector3& center, const Vector3& bounds)
{
    if (currentBehaviour)
        currentBehaviour->SetTargetBounds(center, bounds);
}

BoundsInfo CameraManager::GetFollowTargetBounds() const
{
    return currentBehaviour ? currentBehaviour->GetTargetBounds() : BoundsInfo{};
}

void CameraManager::SetMode(std::string_view modeName, std::string_view configName, bool interpolate)
{
    if (cachedBehaviours.empty())
        return; // actors may start before the camera
    if (modeName.empty() || (currentBehaviour && currentBehaviour->GetName() == modeName))
        return SetConfig(configName);
    ICameraBehaviour* behaviour = FindBehaviour(modeName);
    if (!behaviour)
        return Log::Error("There is no camera behaviour named {}", modeName);

    if (currentBehaviour && !currentBehaviour->IsModeForPlayer())
        currentPosture = cameraDummy->GetPosture(); // the player looks on where he looked before
    currentPosture = LevelPosture(currentPosture);
    cameraDummy->SetPosture(LevelPosture(cameraDummy->GetPosture()));
    if (currentBehaviour)
        currentBehaviour->OnDeactivate();
    if (modeName == CameraBehaviourNames::ThirdPersonCameraName)
        SetNearClipDistance(NearClipOnFoot);
    else if (modeName == CameraBehaviourNames::ThirdPersonCarCameraName)
        SetNearClipDistance(NearClipInCar);

    currentBehaviour = behaviour;
    behaviour->OnActivate({this, cameraDummy, waterManager, inputManager}, followTarget.Get());
    cameraFovController.reset();
    if (const auto* controlled = dynamic_cast<const IFOVControlled*>(behaviour))
        cameraFovController.emplace(controlled->GetCameraFovControllerSettings());
    if (interpolate)
        StartBlend();
    else if (Time::Scale() == 0.0f)
        transition = false; // a view on its way would hang there while the game stands still
    behaviour->SetConfig(configName, true);
}

void CameraManager::SetConfig(std::string_view configName)
{
    if (currentBehaviour)
        currentBehaviour->SetConfig(configName, false);
}

void CameraManager::ResetMode()
{
    if (!cachedBehaviours.empty())
        SetMode(cachedBehaviours.front()->GetName(), false);
}

void CameraManager::SetCameraState(bool state)
{
    if (vessaCamera)
        vessaCamera->Object().SetActive(state);
    if (!state)
        transparencyHandler.SetAlpha(1.0f); // the menu shows the player in the same clothes
}

void CameraManager::StartBlend()
{
    if (!vessaCamera)
        return;
    oldCameraTransform = CameraTransform(*vessaCamera);
    transition = true;
}

void CameraManager::SetTransparencyAffectedMaterials(const std::vector<Material*>& materials)
{
    transparencyHandler.SetMaterials(materials);
}

void CameraManager::SetCameraSensitivity(float sensitivity)
{
    cameraSensivityMultiplier = std::clamp(sensitivity, MinCameraSensivityValue, MaxCameraSensivityValue);
    preferenceManager->SaveValue("CameraSensitivity", cameraSensivityMultiplier);
}

float CameraManager::GetSpeedMultiplier() const
{
    return currentBehaviour ? currentBehaviour->GetSpeedMultiplier() : 1.0f;
}

bool CameraManager::IsCurrentModeForPlayer() const
{
    return currentBehaviour && currentBehaviour->IsModeForPlayer();
}

// Moves

void CameraManager::PhysicsStep()
{
    if (!vessaCamera)
        return;
    MeasureTargetSpeed();
    lastFocus = GetRayFocus(GetShootRay(), 0.0f);
    UsesAimAssist() ? aimAssistController->ProcessCameraFocus() : aimAssistController->BreakLocking();
    MoveCamera(UpdateLoop::PhysicsStep);
}

void CameraManager::LateFrame()
{
    MoveCamera(UpdateLoop::LateFrame);
    FollowSwipe();
    mapManager->SetMapRotation(GetGameCameraRotation().EulerAngles().y);
}

void CameraManager::MeasureTargetSpeed()
{
    if (!followTarget)
        return;
    const Vector3 position = followTarget->Position();
    cameraTargetSpeed = Distance(position, cameraTargetLastPos);
    cameraTargetLastPos = position;
}

bool CameraManager::UsesAimAssist() const
{
    return useAimAssist && TurnsWithPlayer();
}

bool CameraManager::TurnsWithPlayer() const
{
    return aimAssistController && currentBehaviour && currentBehaviour->IsNeedAimAssist();
}

void CameraManager::ClickedOnScreen(const Vector3& screenPoint)
{
    if (UsesAimAssist())
        aimAssistController->ClickedOnScreen(screenPoint);
}

void CameraManager::TurnTo(const Vector3& place)
{
    if (TurnsWithPlayer())
        aimAssistController->TurnTo(place);
}

// Once a frame.
void CameraManager::FollowSwipe()
{
    if (Time::Delta() > 0.0f && std::exchange(lastFrame, Time::FrameCount()) != Time::FrameCount())
        wayToTurn += swipe;
}

// With the sensitivity in it. A step takes as much of the way as it has of the time that physics is behind: so the view
// turns evenly, and in the end as far as the finger went.
Vector2 CameraManager::TakeInput()
{
    FollowSwipe();
    if (std::max(std::abs(wayToTurn.x), std::abs(wayToTurn.y)) < SmallestSwipe)
        return {}; // the way of a slow finger adds up, that of one which rests and trembles doesn't
    const auto behind = static_cast<float>(Time::Now() - Time::PhysicsNow());
    const float share = Time::InPhysicsStep() ? Time::Step() / (Time::Step() + std::max(behind, 0.0f)) : 1.0f;
    const Vector2 way = wayToTurn * share;
    wayToTurn -= way;
    return Vector2{CameraUtils::SwipeSpeed(way.x), CameraUtils::SwipeSpeed(way.y)} * cameraSensivityMultiplier;
}

void CameraManager::MoveCamera(UpdateLoop loop)
{
    if (!currentBehaviour || currentBehaviour->GetLoop() != loop)
        return;
    const Vector2 input = TakeInput();
    if (!followTarget || !vessaCamera || !vessaCamera->Object().IsActiveInHierarchy())
        return;
    if (dummyAspect != vessaCamera->Aspect()) // the phone was turned
        ResizeDummy();
    bool useRawInput = false;
    const bool isAiming = currentBehaviour->GetCurrentConfig() == ThirPersonConfigType::Aim;
    const Vector2 moveInput =
        TurnsWithPlayer() ? aimAssistController->GetCorrectedInput(input, isAiming, useRawInput) : input;
    FindPosture(moveInput, useRawInput);
    PlaceCamera();
    ShowSurroundings();
    if (transition)
        transition = oldCameraTransform.Interpolate(*vessaCamera, TransitionSpeed, TransitionTimeMax);
}

void CameraManager::FindPosture(const Vector2& moveInput, bool useRawInput)
{
    currentPosture = currentBehaviour->ProceedCameraPosture(*followTarget, currentPosture, moveInput, useRawInput);
    cameraBoundsManager->BorderPosition(Vector3(currentPosture.position), currentPosture.position);
}

void CameraManager::PlaceCamera()
{
    Quaternion effectRotation;
    float fieldOfView;
    effectHandler.GetCameraParameters(effectRotation, fieldOfView);
    if (cameraFovController)
        fieldOfView *= cameraFovController->GetFOV(cameraTargetSpeed);
    vessaCamera->SetFieldOfView(fieldOfView);
    if (vessaLowCityCamera)
        vessaLowCityCamera->SetFieldOfView(fieldOfView);
    vessaCamera->Object().SetPose(currentPosture.position, currentPosture.rotation * effectRotation);
    vessaCamera->SetNearDistance(nearClip + currentPosture.hidden);
}

void CameraManager::ShowSurroundings()
{
    const Vector3 bottom = vessaCamera->ViewportToWorld({0.5f, 0.0f, vessaCamera->NearDistance()});
    waterManager->ToggleUnderwaterEffect(waterManager->IsInWater(bottom));

    // The camera follows feet and stands at the height of a head.
    const std::string& config = currentBehaviour->GetCurrentConfig();
    const bool lies = config == ThirPersonConfigType::Ragdoll || config == ThirPersonConfigType::Dead;
    const float height = lies ? LyingTargetHeight : CameraTargetHeight;
    Vector3 wayFromBody = GetGameCameraPosition() - followTarget->Position();
    wayFromBody.y -= std::clamp(wayFromBody.y, 0.0f, height);
    if (currentBehaviour->GetName() == CameraBehaviourNames::SelfieStickCameraName)
        transparencyHandler.SetAlpha(1.0f); // he wants to be seen that near
    else
        transparencyHandler.Process(wayFromBody.Length());
    if (IsCurrentModeForPlayer())
        obstacleFader.Process(GetGameCameraPosition(), followTarget->Position() + Vector3::Up * height);
    else
        obstacleFader.MakeAllWhole(); // the target stands inside whoever speaks
}

void CameraManager::ResetCameraToDefaultPosition()
{
    cameraTargetSpeed = 0.0f;
    if (!currentBehaviour || !followTarget || !vessaCamera)
        return;
    cameraTargetLastPos = followTarget->Position();
    transition = false; // it would begin at the old place
    aimAssistController->StopTurning();
    currentBehaviour->ResetCameraToDefaultPosition();
    FindPosture(Vector2::Zero, false);
    vessaCamera->Object().SetPose(currentPosture.position, currentPosture.rotation);
}

// Questions

Vector3 CameraManager::GetGameCameraPosition() const
{
    return vessaCamera ? vessaCamera->Object().Position() : Vector3::Zero;
}

Vector3 CameraManager::GetGameCameraForward() const
{
    return vessaCamera ? vessaCamera->Object().Forward() : Vector3::Zero;
}

Quaternion CameraManager::GetGameCameraRotation() const
{
    return vessaCamera ? vessaCamera->Object().Rotation() : Quaternion::Identity;
}

SceneObject& CameraManager::GetGameCameraTransform() const
{
    return vessaCamera ? vessaCamera->Object() : Object();
}

void CameraManager::SetCrosshairPosition(const Vector2& position)
{
    crosshairPosition = {Clamp01(position.x), Clamp01(position.y), vessaCamera->NearDistance()};
}

Ray CameraManager::GetShootRay() const
{
    return vessaCamera->ViewportRay(crosshairPosition);
}

CameraRayResult CameraManager::GetCameraFocus(float rayDistance) const
{
    return rayDistance <= 0.0f ? lastFocus : GetRayFocus(GetShootRay(), rayDistance);
}

CameraRayResult CameraManager::CastCameraRayByScreenPoint(const Vector3& point) const
{
    return GetRayFocus(vessaCamera->ScreenRay(point), 0.0f);
}

CameraRayResult CameraManager::GetRayFocus(const Ray& ray, float distance) const
{
    CameraRayResult result;
    result.time = static_cast<float>(Time::SinceSceneLoad());
    if (distance <= 0.0f)
        distance = maxFocusDistance > 0.0f ? maxFocusDistance : vessaCamera->FarDistance();
    result.gotObject = Physics::Raycast(ray.origin, ray.direction, distance, result.raycastHit, focusLayerMask);
    if (!result.gotObject)
        return result;
    result.objectCollider = result.raycastHit.collider;
    if (const IWithID* entity = result.objectCollider->OnRoot<IWithID>())
        result.hittedId = entity->ID();
    return result;
}

bool CameraManager::IsInCameraFrustrum(const Vector3& point) const
{
    const Vector3 v = WorldToViewportPoint(point);
    return v.z > 0.0f && v.x > 0.0f && v.x < 1.0f && v.y > 0.0f && v.y < 1.0f;
}
