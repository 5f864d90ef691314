#include "Common/ModelPreview/BaseModelPreview.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const AssetClass<ModelPreviewInfo> previewInfoClass{"ModelPreviewInfo"};

void ModelPreviewInfo::Describe(Fields& fields)
{
    fields("ReferenceHeihgt", ReferenceHeihgt)("ReferenceWidth", ReferenceWidth);
    fields("ReferenceColliderHeihgt", ReferenceColliderHeihgt)("ReferenceColliderWidth", ReferenceColliderWidth);
    fields("ReferenceMultipler", ReferenceMultipler)("CanvasPlaneDistance", CanvasPlaneDistance);
    fields("VerticalInputFilter", VerticalInputFilter)("HorizontalInputFilter", HorizontalInputFilter);
    fields("IdleAngle", IdleAngle)("ActionAnimationStateName", ActionAnimationStateName);
    fields("HorizontalSpeedCurve", HorizontalSpeedCurve)("VerticalSpeedCurve", VerticalSpeedCurve);
    fields("ResetSpeedCurve", ResetSpeedCurve)("IdleSpeedCurve", IdleSpeedCurve);
}

void BaseModelPreview::Describe(Fields& fields)
{
    fields("modelPreviewInfo", modelPreviewInfo)("containerTemplate", containerTemplate);
}

void BaseModelPreview::PostResolved()
{
    inputManager->SubscribeToInputEvent(InputType::Horizontal, this, &BaseModelPreview::SetHorizontalInput);
    inputManager->SubscribeToInputEvent(InputType::Vertical, this, &BaseModelPreview::SetVerticalInput);
    inputManager->SubscribeToInputEvent(InputType::TouchPadPress, this, &BaseModelPreview::SetTouchPadPressedInput);
}

// The model

void BaseModelPreview::InitContainer()
{
    if (container)
        return;
    container = &poolManager->GetFromPool(*containerTemplate);
    horizontal.pivot = &container->Child(0);
    vertical.pivot = &horizontal.pivot->Child(0);
}

void BaseModelPreview::InitTargetModel(const SceneObject& model)
{
    StopShow();
    SceneObject& copy = poolManager->GetFromPool(model);
    targetModel = &copy;
    targetBoxCollider = copy.Get<BoxCollider>();
    copy.SetParent(vertical.pivot.Get());

    // What is longer than it is wide shows its side.
    const bool isLong = targetBoxCollider && targetBoxCollider->Size().z >= targetBoxCollider->Size().x;
    copy.SetLocalPose({}, Quaternion::Euler(0.0f, isLong ? 90.0f : 1.0f, 0.0f));
    for (const Axis* axis : {&horizontal, &vertical})
        axis->pivot->SetLocalRotation(Quaternion::Identity);
    horizontal.lastRotation = vertical.lastRotation = Quaternion::Identity;
}

void BaseModelPreview::StopShow()
{
    if (targetModel)
        poolManager->ReturnToPool(targetModel.Get());
    targetModel = nullptr;
    targetBoxCollider = nullptr;
}

void BaseModelPreview::TriggerModelAction()
{
    if (Animator* animator = targetModel ? targetModel->GetInChildren<Animator>(true) : nullptr)
        animator->SetTrigger(AnimatorHash(modelPreviewInfo->ActionAnimationStateName));
}

// Fingers

bool BaseModelPreview::Axis::Tell(float value, float filter)
{
    input = value;
    if (std::abs(value) <= filter)
        return false;
    lastInput = value;
    changeTime = Time::UnscaledNow();
    return true;
}

void BaseModelPreview::SetHorizontalInput(float value)
{
    sinceInput = 0.0f;
    if (horizontal.Tell(value, modelPreviewInfo->HorizontalInputFilter))
        resetTimer = 0.0f;
}

void BaseModelPreview::SetVerticalInput(float value)
{
    sinceInput = 0.0f;
    if (vertical.Tell(value, modelPreviewInfo->VerticalInputFilter))
        resetTimer = 0.0f;
}

// Under a finger the model does just what the finger does; then it swings out.
float BaseModelPreview::Axis::Turned(const Curve& speed, bool isHeld) const
{
    if (isHeld)
        return input * speed.Evaluate(0.0f);
    return lastInput * speed.Evaluate(static_cast<float>(Time::UnscaledNow() - changeTime));
}

void BaseModelPreview::Frame()
{
    if (!targetModel)
        return;
    if (touchPadPressed)
        resetTimer = sinceInput = 0.0f;
    sinceInput += Time::UnscaledDelta();
    const ModelPreviewInfo& info = *modelPreviewInfo;
    const float swingTime = std::max(info.HorizontalSpeedCurve.LastTime(), info.VerticalSpeedCurve.LastTime());
    if (resetTimer > info.ResetSpeedCurve.LastTime())
        Sway();
    else if (sinceInput <= swingTime)
        Turn();
    else
        Return();
}

void BaseModelPreview::Turn()
{
    const float sideways = horizontal.Turned(modelPreviewInfo->HorizontalSpeedCurve, touchPadPressed);
    const float upwards = vertical.Turned(modelPreviewInfo->VerticalSpeedCurve, touchPadPressed);
    const Vector3 right = vertical.pivot->Right();
    const float sign = Dot(right, uiCameraManager->GetCameraRightDirection()) > 0.0f ? -1.0f : 1.0f;
    horizontal.lastRotation = horizontal.pivot->LocalRotation() * Quaternion::AngleAxis(sideways, Vector3::Up);
    vertical.lastRotation = vertical.pivot->LocalRotation() * Quaternion::AngleAxis(sign * upwards, Vector3::Right);
    for (const Axis* axis : {&horizontal, &vertical})
        axis->pivot->SetLocalRotation(axis->lastRotation);
}

void BaseModelPreview::Return()
{
    lastIdleTime = -INFINITY;
    resetTimer += Time::UnscaledDelta();
    const float back = modelPreviewInfo->ResetSpeedCurve.Evaluate(resetTimer);
    for (const Axis* axis : {&horizontal, &vertical})
        axis->pivot->SetLocalRotation(Slerp(axis->lastRotation, Quaternion::Identity, back));
}

void BaseModelPreview::Sway()
{
    const double now = Time::UnscaledNow();
    if (now - lastIdleTime > modelPreviewInfo->IdleSpeedCurve.LastTime())
    {
        const float angle = modelPreviewInfo->IdleAngle;
        horizontal.idleRotation = Quaternion::AngleAxis(Random::Range(-angle, angle), Vector3::Up);
        vertical.idleRotation = Quaternion::AngleAxis(Random::Range(-angle, angle), Vector3::Right);
        lastIdleTime = now;
    }
    const float way = modelPreviewInfo->IdleSpeedCurve.Evaluate(static_cast<float>(now - lastIdleTime));
    for (const Axis* axis : {&horizontal, &vertical})
        axis->pivot->SetLocalRotation(Slerp(Quaternion::Identity, axis->idleRotation, way));
}
