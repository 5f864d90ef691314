#pragma once

#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraFovController.h"
#include "Mission/Camera/RotationByInput.h"

#include <cmath>
#include <vector>

namespace ThirPersonConfigType
{
inline constexpr std::string_view Default = "Default";
inline constexpr std::string_view Aim = "Aim";
inline constexpr std::string_view Ragdoll = "Ragdoll";
inline constexpr std::string_view Dead = "Dead";
inline constexpr std::string_view Climbing = "Climbing";
}

// Stands behind the player, who turns it around himself. Left alone, it comes back behind him after some walking.
class ThirdPersonCameraBehaviour : public CameraBehaviour, public IFOVControlled
{
public:
    struct Config
    {
        std::string configType{ThirPersonConfigType::Default};
        bool enableAutoRotation = true;
        float additionalDistance = 0.0f;
        float lowerHead = 0.0f;   // metres below headOffset; of who lies on the ground
        float yLimitMin = -90.0f; // these narrow those of the mode
        float yLimitMax = 90.0f;

        void Describe(Fields& fields);
    };

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool useRawInput) override;
    std::string_view GetName() const override;
    const std::string& GetCurrentConfig() const override { return currentConfig->configType; }
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override;
    void SetNewTarget(SceneObject* target) override;
    void SetConfig(std::string_view configName, bool onActivate) override;
    float GetSpeedMultiplier() const override { return inputParameters.speedMult; }
    bool IsNeedAimAssist() const override { return true; }
    void ResetCameraToDefaultPosition() override;
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override
    {
        return cameraFovControllerSettings;
    }

    void Describe(Fields& fields) override;
    void Frame() override;

protected:
    // Without waiting for some walking first.
    void ComeBehind() { rotationTimeOutTimer = rotateToTargetTimeOut; }

private:
    float Distance() const { return distance + currentAdditionalDistance; }
    float NearestInWater(float room) const;
    float DistanceInWater(const Quaternion& rotation) const;
    Vector3 DefaultDirection(const SceneObject& target) const;
    Quaternion RotationWithoutInput(const SceneObject& target, const Quaternion& current);
    void StayOnSideOfSurface(const Vector3& targetPosition);
    CameraPosture PostureFor(const Vector3& targetPosition, const Quaternion& rotation) const;
    void KeepTargetInPicture(CameraPosture& posture, const Vector3& followPoint, const CameraPosture& desired,
                             const Vector3& wall) const;
    float ShareInWall(const Vector3& wall, const Vector3& forward) const;

    // Set by designers

    Config defaultConfig;
    Vector3 headOffset;       // of what it looks at: to the right of the view, up, forward
    float rightOffset = 0.0f; // of the camera; to its left
    float distance = 0.0f;
    float rotationSpeed = 10.0f;        // the part of the way behind the player that it makes in a second
    float rotateToTargetTimeOut = 3.0f; // seconds of walking without input before it turns by itself
    Vector3 defaultLookDir;             // as the player stands; zero is forward
    bool steersByView = false;          // the player goes where the stick points in the picture
    RotationByInputParams inputParameters;
    float yLimitMin = 0.0f; // of pitch, in degrees; positive looks down
    float yLimitMax = 0.0f;
    CameraFovControllerSettings cameraFovControllerSettings;
    std::vector<Config> configs;

    const Config* currentConfig = &defaultConfig;
    float currentAdditionalDistance = 0.0f;
    float currentLowerHead = 0.0f;
    float smoothChangeDistanceTimer = 0.0f;

    RotationByInput rotationByInput;
    bool change = false;    // the last move had no input
    bool comesBack = false; // from a view that is steeper than any here
    Quaternion oldRotation;
    Vector3 prevTargetPosition;
    bool mustMove = true;       // even when the target stands still
    float roomAbove = INFINITY; // metres from the point that it looks at to the surface of water
    float roomBelow = INFINITY;
    float rotationTimeOutTimer = 0.0f;
};
