#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/Camera/ICameraManager.h"

#include <optional>

class Camera;
class INPCManager;
class IPedestrianManager;

// Helps a thumb to aim at people: turning slows down on them, the view goes along with them, and a tap turns to them.
class AimAssistController
{
public:
    AimAssistController(ICameraManager& cameraManager, INPCManager& npcManager, IPedestrianManager& pedestrianManager,
                        const Camera& gameCamera);

    // A tap, in pixels.
    void ClickedOnScreen(const Vector3& screenPoint);

    // To the left or right only, until the player turns himself.
    void TurnTo(const Vector3& place);

    // Whatever the view is on its way to.
    void StopTurning();

    // Once a physics step, after the ray under the crosshair was cast.
    void ProcessCameraFocus();

    // The input for one move of the camera. When needUseRawInput is set, it is a speed and takes no response curve.
    // Passers-by take the view along only while the player aims.
    Vector2 GetCorrectedInput(Vector2 input, bool isAiming, bool& needUseRawInput);

    void BreakLocking();

private:
    bool IsPerson(int id) const;
    bool MayLock(int id) const;
    Vector3 DirectionTo(const Vector3& point) const;
    Vector2 InputToTapPoint(float passedTime, float scale) const;
    float InputToTurnPoint(float scale);
    void FollowLockTarget(Vector2& input, bool& needUseRawInput, float scale);

    ICameraManager& cameraManager;
    INPCManager& npcManager;
    IPedestrianManager& pedestrianManager;
    const Camera& gameCamera;

    bool isTargetLocked = false; // the crosshair is on a person
    int lockTargetID = -1;
    double lockTime = 0.0; // when it came there
    Ref<const SceneObject> lockTarget;
    Vector3 dirToLockTarget; // when the view last went along with him; zero for unset

    int tapTargetID = -1;
    Vector3 tapPoint;
    double tapTime = 0.0;

    std::optional<Vector3> turnPoint;
};
