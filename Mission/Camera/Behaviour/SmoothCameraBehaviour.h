#pragma once

#include "Mission/Camera/Behaviour/CameraBehaviour.h"

// Base of the behaviours that follow with some delay.
class SmoothCameraBehaviour : public CameraBehaviour
{
public:
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override;
    float GetSpeedMultiplier() const override { return rotationLerpSpeed; }

    void Describe(Fields& fields) override;

protected:
    // As the target itself looks, when the eye is in the pivot.
    static Quaternion LookAt(const Vector3& pivot, const Vector3& eye, const SceneObject& target);

    // A part of the way from here to the last valid posture.
    CameraPosture Approach(const CameraPosture& currentPosture) const;

    Vector3 targetOffset; // of what it looks at, along the world's axes
    CameraPosture lastValidPosture;

private:
    // The part of the way that it makes in a second.
    float positionLerpSpeed = 1.0f;
    float rotationLerpSpeed = 1.0f;
};
