#pragma once

#include "Mission/Camera/ICameraManager.h"

#include <string>
#include <string_view>

class ICameraDummy;
class IInputManager;
class IWaterManager;

struct CameraPosture
{
    Vector3 position;
    Quaternion rotation;
    float hidden = 0.0f; // metres before the camera that it looks through, since a wall is there
};

struct CameraBehaviourReferences
{
    ICameraManager* cameraManager = nullptr;
    ICameraDummy* cameraDummy = nullptr;
    IWaterManager* waterManager = nullptr;
    IInputManager* inputManager = nullptr;
};

// When a behaviour moves the camera.
enum class UpdateLoop
{
    LateFrame,
    PhysicsStep
};

// One way in which the camera follows its target.
class ICameraBehaviour
{
public:
    virtual ~ICameraBehaviour() = default;

    // Where the camera goes now. Raw input is an exact angle and takes no response curve.
    virtual CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture,
                                               const Vector2& input, bool useRawInput) = 0;

    // One of CameraBehaviourNames.
    virtual std::string_view GetName() const = 0;

    // Empty when the behaviour knows none.
    virtual const std::string& GetCurrentConfig() const = 0;

    virtual void OnActivate(const CameraBehaviourReferences& references, SceneObject* target) = 0;
    virtual void OnDeactivate() = 0;
    virtual void SetNewTarget(SceneObject* target) = 0;

    // The box of the followed body, as it is turned.
    virtual void SetTargetBounds(const Vector3& center, const Vector3& bounds) = 0;
    virtual BoundsInfo GetTargetBounds() const = 0;

    // onActivate: as the last step of an activation.
    virtual void SetConfig(std::string_view configName, bool onActivate) = 0;

    virtual float GetSpeedMultiplier() const = 0;
    virtual bool IsNeedAimAssist() const = 0;
    virtual bool IsModeForPlayer() const = 0;
    virtual UpdateLoop GetLoop() const = 0;
    virtual void ResetCameraToDefaultPosition() = 0;
};
