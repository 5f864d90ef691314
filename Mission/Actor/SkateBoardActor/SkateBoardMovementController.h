#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"
#include "Mission/Common/Stay.h"

class Animator;
class Collider;
class PhysicsMaterial;
class Rigidbody;
class SceneObject;

// What somebody on a board wants to do in one physics step.
struct SkateBoardMovementInput
{
    float forwardInput = 0.0f; // -1 to 1, as the next; forward pushes off
    float sideInput = 0.0f;    // positive to the right
    Vector3 lookDirection;     // in the world
    bool jumpInput = false;
    bool jumperMovement = false; // flying after a jump pad
};

// Rolls a board with its rider: it goes where it points, keeps to the ground below and jumps off it.
class SkateBoardMovementController
{
public:
    SkateBoardMovementController(LayerMask groundLayerMask, PhysicsMaterial* frictionMaterial,
                                 PhysicsMaterial* highFrictionMaterial);

    // The body must live until DeInit. Skill 1 allows the full speed, push and tilt.
    void Init(Rigidbody& rigidbody, SceneObject& transform, Collider& collider, Animator& animator, float skill);
    void DeInit();

    // In each physics step, while CanMove.
    void MoveProcess(const SkateBoardMovementInput& input);

    // False on the ground when the board is tilted too far to stay on it.
    bool CanMove() const;
    bool IsOnGround() const { return run.isOnGround; }

    // Adds a velocity in the next step on the ground: a jump pad.
    void ApplyAdditionalJump(const Vector3& velocity);

private:
    void CheckGround();
    void TakeOff(const Vector3& push, Vector3& velocity);
    void ControlOnGround(const SkateBoardMovementInput& input, Vector3& velocity);
    void Turn(const SkateBoardMovementInput& input);
    void Push(float forwardInput, Vector3& velocity);

    LayerMask groundLayerMask;
    PhysicsMaterial* frictionMaterial;
    PhysicsMaterial* highFrictionMaterial;

    Rigidbody* controlledRigidbody = nullptr;
    SceneObject* controlledTransform = nullptr;
    Collider* mainCollider = nullptr;
    Animator* controlledAnimator = nullptr;

    struct Run
    {
        float skill = 0.0f;
        bool isOnGround = true;
        float stillTime = 0.0f; // seconds
        Stay hover;             // off the ground
        Vector3 currentSurfaceNormal = Vector3::Up;
        bool haveAdditionalJump = false;
        Vector3 additionalJumpForce;
        float pushingDelay = -1.0f; // seconds until the next push, as the next
        float jumpingDelay = -1.0f; // counted on the ground alone
    };
    Run run;
};
