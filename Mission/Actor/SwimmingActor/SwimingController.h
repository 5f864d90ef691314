#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/Water/IWaterManager.h"

#include <cmath>

class Animator;
class Rigidbody;
class SceneObject;
enum class AvatarTarget;

struct SwimMovementInput
{
    float forwardInput = 0.0f;
    float sideInput = 0.0f;
    bool sprintInput = false;
    float diveInput = 0.0f;     // up is positive
    float roomBelow = INFINITY; // metres to the ground
    Vector3 lookDirection;
};

// Moves a swimming body where its owner looks, and out of the water onto a ledge.
class SwimingController
{
public:
    // The body never rises above the height by itself.
    void Init(Rigidbody& rigidbody, SceneObject& transform, Animator& animator, float swimHeight);

    // Each frame. The body follows the surface, which rose by waterDelta.
    void MoveProcess(const SwimMovementInput& input, WaterInteractionType interactType, float waterDelta);

    struct JumpTarget
    {
        AvatarTarget avatarTarget; // comes to the position between these times of the clip
        float startNormalizedTime;
        float targetNormalizedTime;
        Vector3 position;
    };
    void Jump(const JumpTarget& target, float seconds);
    bool IsJumping() const { return jumpTime > 0.0f; }

    void SetAdditionalSpeed(float share) { additionalSpeed = share; }

private:
    void ContinueJump();
    void UpdateAnimator(const SwimMovementInput& input, WaterInteractionType interactType);

    Rigidbody* controlledRigidbody = nullptr;
    SceneObject* controlledTransform = nullptr;
    Animator* controlledAnimator = nullptr;
    float startPosY = 0.0f;
    float additionalSpeed = 0.0f;
    JumpTarget jumpTarget{};
    float jumpTime = -1.0f; // seconds left
    bool isMatchTargeted = true;
};
