#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/Delegate.h"

class LineRenderer;
class SceneObject;

// The rope as one sees it: it shoots out of the hand, then falls back, or holds as long as somebody hangs on it.
class RopeVisualController final : public Component
{
public:
    // The far end follows a target, at an offset in the world. The action is called when it gets there. Of the two
    // ropes the first one then holds.
    void ShootRopeFly(SceneObject& source, SceneObject& target, const Vector3& targetOffset, const Delegate<>& action);
    void ShootRopeDrag(SceneObject& source, SceneObject& target, const Vector3& targetOffset, const Delegate<>& action);

    // Into the air.
    void ShootRopeFailed(SceneObject& source, const Vector3& point);

    // None leaves the far end where it is.
    void ChangeTargetTransform(SceneObject* newTarget);

    // At once, without calling the action.
    void Disable();

    void Describe(Fields& fields) override;
    void PhysicsStep() override;
    void LateFrame() override;

private:
    enum class RopeState
    {
        Disabled,
        Increasing,
        Decreasing,
        Holding
    };

    void Shoot(SceneObject& newSource, const Vector3& farEnd);
    void SetState(RopeState newState);
    bool IsTargetGone() const;
    Vector3 FarEnd() const;

    Ref<LineRenderer> lineRenderer; // set by designers

    RopeState state = RopeState::Disabled;
    double startTime = 0.0; // of the state
    bool ropeFly = false;   // whether it holds
    Ref<SceneObject> source;
    Ref<SceneObject> target;
    Vector3 targetOffset;
    Vector3 point; // of the far end without a target
    Delegate<> onTargetReached;
};
