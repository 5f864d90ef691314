#pragma once

#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraFovController.h"
#include "Mission/Camera/RotationByInput.h"

#include <vector>

// Follows a vehicle, framed by its size. Left alone, it turns to where the vehicle goes. What is in its way brings it
// nearer, in the end over the roof.
class ThirdPersonCarCameraBehaviour : public CameraBehaviour, public IFOVControlled
{
public:
    struct CarCameraConfig
    {
        std::string configName = "DefaultConfig"; // of the vehicle in the catalogue
        Vector3 additionalOffset;

        void Describe(Fields& fields);
    };

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool useRawInput) override;
    std::string_view GetName() const override;
    const std::string& GetCurrentConfig() const override { return currentConfig->configName; }
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override;
    void OnDeactivate() override;
    void SetNewTarget(SceneObject* target) override;
    void SetTargetBounds(const Vector3& center, const Vector3& bounds) override;
    BoundsInfo GetTargetBounds() const override { return bounds; }
    void SetConfig(std::string_view configName, bool onActivate) override;
    float GetSpeedMultiplier() const override { return inputParameters.speedMult; }
    UpdateLoop GetLoop() const override { return UpdateLoop::PhysicsStep; }
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override
    {
        return cameraFovControllerSettings;
    }

    void Describe(Fields& fields) override;

protected:
    // Of the pivot above the target: y is its height; z is how far the camera stays behind it.
    Vector3 Offset() const;
    float BackOffset() const;

    // What the target moved since the last call.
    void Follow(const SceneObject& target);

    Quaternion TurnByInput(const Vector2& input, const Quaternion& current);
    float HalfWidth() const; // of the near plane

private:
    // A second after the start, seen from behind the vehicle.
    Quaternion RotationAtStart(const SceneObject& target, const Quaternion& current) const;
    Quaternion RotationByTravel(const SceneObject& target, const Quaternion& current);
    Quaternion ChooseRotation(const SceneObject& target, const CameraPosture& current, const Vector2& input);

    Vector3 FollowPointOnBounds(const SceneObject& target, const Vector3& desired) const;
    Vector3 OffsetByBounds(const SceneObject& target, const Vector3& followPoint, const Vector3& position) const;

    // Set by designers
    CarCameraConfig defaultConfig;
    Vector3 cameraTargetOffset; // for a vehicle of usual length
    float maxSpeedForElongation = 5.0f;
    RotationByInputParams inputParameters;
    std::vector<CarCameraConfig> configs;
    CameraFovControllerSettings cameraFovControllerSettings;

    const CarCameraConfig* currentConfig = &defaultConfig;
    RotationByInput rotationByInput;
    bool isNeedChangeRotationValue = false; // it has turned by itself since the last input
    Vector4 rotVelDamp;
    double activateTime = 0.0;
    double lastInputTime = 0.0;

    Vector3 lastTargetPos;
    Vector3 targetPosDiff;

    bool isHaveBounds = false;
    BoundsInfo bounds;                                       // as it was given
    Bounds targetBounds{Vector3::Zero, Vector3::One * 0.5f}; // in the vehicle's frame, a little smaller
    Bounds followBounds;                                     // where the follow point may be
    float yNearTheWall = 0.0f;                               // height of a camera that was pushed against the vehicle
};
