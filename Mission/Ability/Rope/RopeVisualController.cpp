#include "Mission/Ability/Rope/RopeVisualController.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/LineRenderer.h"
#include "Engine/Time/Time.h"

#include <array>
#include <utility>

static const ComponentClass<RopeVisualController> componentClass{"RopeVisualController"};

static constexpr float IncreasingTime = 0.3f; // seconds, and as many to fall back

void RopeVisualController::Describe(Fields& fields)
{
    fields("lineRenderer", lineRenderer);
}

// Shooting

void RopeVisualController::ShootRopeFly(SceneObject& newSource, SceneObject& newTarget, const Vector3& offset,
                                        const Delegate<>& action)
{
    ShootRopeDrag(newSource, newTarget, offset, action);
    ropeFly = true;
}

void RopeVisualController::ShootRopeDrag(SceneObject& newSource, SceneObject& newTarget, const Vector3& offset,
                                         const Delegate<>& action)
{
    Shoot(newSource, newTarget.Position() + offset);
    target = &newTarget;
    targetOffset = offset;
    onTargetReached = action;
}

void RopeVisualController::ShootRopeFailed(SceneObject& newSource, const Vector3& farEnd)
{
    Shoot(newSource, farEnd);
}

void RopeVisualController::Shoot(SceneObject& newSource, const Vector3& farEnd)
{
    source = &newSource;
    target = nullptr;
    point = farEnd;
    onTargetReached = {};
    ropeFly = false;
    SetState(RopeState::Increasing);
}

void RopeVisualController::ChangeTargetTransform(SceneObject* newTarget)
{
    point = FarEnd();
    target = newTarget;
}

void RopeVisualController::Disable()
{
    onTargetReached = {};
    SetState(RopeState::Disabled);
}

void RopeVisualController::SetState(RopeState newState)
{
    state = newState;
    startTime = Time::Now();
    lineRenderer->SetEnabled(state != RopeState::Disabled);
    if (state != RopeState::Disabled)
        LateFrame();
}

// Each physics step

bool RopeVisualController::IsTargetGone() const
{
    return !source || (target && !target->IsActiveInHierarchy());
}

void RopeVisualController::PhysicsStep()
{
    if (state == RopeState::Disabled)
        return;
    if (IsTargetGone())
        return Disable();
    if (state == RopeState::Holding || Time::Now() - startTime < IncreasingTime)
        return;
    if (state == RopeState::Decreasing)
        return Disable();
    SetState(ropeFly ? RopeState::Holding : RopeState::Decreasing);
    std::exchange(onTargetReached, {})();
}

// Each frame, when hand and target are where the picture shows them.

Vector3 RopeVisualController::FarEnd() const
{
    return target ? target->Position() + targetOffset : point;
}

void RopeVisualController::LateFrame()
{
    if (state == RopeState::Disabled || !source)
        return;
    static const int progressId = ShaderValues::IdOf("_Progress");
    const float part = Clamp01(static_cast<float>(Time::Now() - startTime) / IncreasingTime);
    lineRenderer->Values().SetFloat(progressId, state == RopeState::Increasing   ? part
                                                : state == RopeState::Decreasing ? 1.0f - part
                                                                                 : 1.0f);
    lineRenderer->SetPoints(std::array{source->Position(), FarEnd()});
}
