#pragma once

#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraFovController.h"
#include "Mission/Camera/RotationByInput.h"

#include <optional>
#include <vector>

// Rolls along behind a skateboard. The player turns it to the sides; left alone, it comes back behind the travel.
class SkateboardCameraBehaviour final : public CameraBehaviour, public IFOVControlled
{
public:
    struct Config
    {
        std::string configName{"Default"};
        Vector3 additionalOffset;
        Vector3 additionalDefaultRotation; // added to where it looks when it turns by itself

        void Describe(Fields& fields);
    };

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool useRawInput) override;
    std::string_view GetName() const override;
    const std::string& GetCurrentConfig() const override { return currentConfig->configName; }
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override;
    void SetNewTarget(SceneObject*) override { run.lastTargetPos = {}; }
    void SetTargetBounds(const Vector3& center, const Vector3& size) override { run.bounds = {center, size}; }
    BoundsInfo GetTargetBounds() const override { return run.bounds; }
    void SetConfig(std::string_view configName, bool onActivate) override;
    float GetSpeedMultiplier() const override { return inputParameters.speedMult; }
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override
    {
        return cameraFovControllerSettings;
    }

    void Describe(Fields& fields) override;

private:
    Quaternion ChooseRotation(const SceneObject& target, const Quaternion& current, const Vector2& input);
    Quaternion TurnByInput(const SceneObject& target, const Quaternion& current, Vector2 input);
    Quaternion Towards(const Vector3& direction, const Vector3& up, const Quaternion& current, float share) const;
    Vector3 ClearPosition(const Vector3& current, const Vector3& pivot, const Vector3& desired, bool hasInput) const;
    Vector3 BlockedPosition(const Vector3& clearPoint, const Vector3& desired, float obstacleOffset);

    // Set by designers
    Config defaultConfig;
    std::vector<Config> configs;
    Vector3 cameraTargetOffset;         // y is the height that it looks at, z the distance behind
    float maxSpeedForElongation = 5.0f; // metres a second; a faster board is followed faster
    RotationByInputParams inputParameters;
    float xLimitMax = 75.0f; // degrees from where the board points, as the next
    float xLimitMin = -75.0f;
    CameraFovControllerSettings cameraFovControllerSettings;

    const Config* currentConfig = &defaultConfig;
    RotationByInput rotationByInput;

    struct Run
    {
        double activateTime = 0.0;
        double lastInputTime = 0.0;
        std::optional<Vector3> lastTargetPos;
        Vector3 targetPosDiff; // the way since the last move
        bool isNeedChangeRotationValue = true;
        float lastObstacleOffset = 0.0f;
        float lastBackOffset = 0.0f;
        BoundsInfo bounds; // dialogs keep their distance by them
    };
    Run run;
};
