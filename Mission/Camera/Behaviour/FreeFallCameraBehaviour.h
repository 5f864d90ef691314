#pragma once

#include "Engine/Maths/Shapes.h"
#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraFovController.h"
#include "Mission/Camera/RotationByInput.h"

#include <optional>
#include <vector>

// Follows somebody in the air: the player turns it within limits, and it swings back behind him after a while.
class FreeFallCameraBehaviour : public CameraBehaviour, public IFOVControlled
{
public:
    struct Config
    {
        std::string configType{"Default"};
        bool enableAutoRotation = true;
        float additionalDistance = 0.0f;               // metres
        Vector3 targetOffset{0.0f, 1.5f, 0.0f};        // of what it looks at: to the right of the view, up, forward
        Vector3 cameraOffset{0.0f, 0.5f, 0.0f};        // added to where the target looks, to swing back there
        Vector3 cameraOffsetBounds;                    // how far steering shifts the view: sideways and up
        float rotationSpeedDifference = 0.0f;          // added to the rotation speed, to swing back
        float cameraTimeOut = 0.0f;                    // seconds of movement without input before that
        float yLimitMax = 180.0f, yLimitMin = -180.0f; // degrees of yaw from the view to where the target looks
        float xLimitMax = 90.0f, xLimitMin = -90.0f;   // degrees of pitch; positive looks down

        void Describe(Fields& fields);
    };

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool useRawInput) override;
    std::string_view GetName() const override;
    const std::string& GetCurrentConfig() const override { return currentConfig->configType; }
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override;
    void OnDeactivate() override;
    void SetNewTarget(SceneObject* target) override;
    void SetTargetBounds(const Vector3& center, const Vector3& size) override;
    BoundsInfo GetTargetBounds() const override;
    void SetConfig(std::string_view configName, bool onActivate) override;
    void ResetCameraToDefaultPosition() override;
    float GetSpeedMultiplier() const override { return inputParameters.speedMult; }
    bool IsNeedAimAssist() const override { return true; }
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override
    {
        return cameraFovControllerSettings;
    }

    void Describe(Fields& fields) override;

protected:
    // From what it looks at to the camera.
    virtual Vector3 GetOffset(const Quaternion& rotation);

    // A step of the way behind the target.
    virtual Quaternion CalculateCameraRotationByTarget(const SceneObject& target, const Quaternion& current);
    Quaternion SwingBehind(const SceneObject& target, const Quaternion& current, float speed) const;

    const Config& CurrentConfig() const { return *currentConfig; }
    float RotationSpeed() const { return rotationSpeed; }

private:
    Quaternion CalculateCameraRotationByInput(const SceneObject& target, Vector2 input, bool useRawInput);
    Vector3 FocusPoint(const SceneObject& target, const Vector3& lookPoint, const Vector3& camera) const;
    void ChangeDistanceSmoothly();

    // Set by designers
    Config defaultConfig;
    std::vector<Config> configs;
    float distance = 0.0f;       // metres
    float rotationSpeed = 10.0f; // the part of the way behind the target that it makes in a second
    RotationByInputParams inputParameters;
    CameraFovControllerSettings cameraFovControllerSettings;

    const Config* currentConfig = &defaultConfig;
    float currentAdditionalDistance = 0.0f;
    float smoothChangeDistanceTimer = 0.0f;

    RotationByInput rotationByInput;
    bool change = false; // the last move had no input
    Quaternion oldRotation;
    float rotationTimeOutTimer = 0.0f;
    std::optional<Vector3> prevTargetPosition;
    std::optional<Bounds> bounds; // as the target is turned
};
