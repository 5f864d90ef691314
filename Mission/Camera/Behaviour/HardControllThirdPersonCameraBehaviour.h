#pragma once

#include "Mission/Camera/Behaviour/CameraBehaviour.h"

// Follows the target and always looks in the direction that it was given.
class HardControllThirdPersonCameraBehaviour final : public CameraBehaviour
{
public:
    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool useRawInput) override;
    std::string_view GetName() const override;

    // Until then it looks north, along +z.
    void LookOnDirection(const Vector3& newDirection) { direction = newDirection; }

    void Describe(Fields& fields) override;

private:
    Vector3 offset; // of what it looks at: to the right of the view, up, forward
    float distance = 0.0f;

    Vector3 direction;
};
