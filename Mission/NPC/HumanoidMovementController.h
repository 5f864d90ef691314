#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"
#include "Mission/Fraction/FractionType.h"

#include <functional>

class Animator;
class Collider;
class ISoundManager;
class PhysicsMaterial;
class Rigidbody;
class SceneObject;
struct RaycastHit;

// What somebody on foot wants to do in one physics step.
struct HumanoidMovementInput
{
    float forwardInput = 0.0f; // -1 to 1, as the next
    float sideInput = 0.0f;    // positive to the right
    Vector3 lookDirection;     // in the world
    bool jumpInput = false;
    bool jumperMovement = false; // flying after a jump pad
    bool aimInput = false;       // faces the look direction
    bool sprintInput = false;
    bool jumpAsideInput = false; // needs SetOnJumpAsideAction
};

// Moves a body with two legs. On the ground the animation carries it and this steers; in the air this steers its speed.
class HumanoidMovementController
{
public:
    HumanoidMovementController(PhysicsMaterial* highFrictionMaterial, PhysicsMaterial* zeroFrictionMaterial,
                               LayerMask groundLayerMask, ISoundManager& soundManager);
    virtual ~HumanoidMovementController() = default;

    // The body must live until DeInit.
    virtual void Init(Rigidbody& rigidbody, SceneObject& transform, Collider& collider, Animator& animator);
    virtual void DeInit();

    // In each physics step, between Init and DeInit.
    void MoveProcess(HumanoidMovementInput input);

    bool OnGround() const { return onGround; }

    // Adds a velocity in the next step: a jump pad.
    void ApplyAdditionalJump(const Vector3& velocity);

    // Jumps are so much higher: 0 for a usual one, 1 for twice its speed.
    void SetAdditionalJumpForce(float value) { additionalJumpForce = value; }

    // In the air twice the usual gravity pulls; 0.05 takes the second half away.
    void SetGravityReduce(float value) { gravityReduce = value; }

    // From the order to jump aside until the animation has ended.
    bool IsJumpAside() const { return onJumpAside; }
    void SetOnJumpAsideAction(std::function<void()> action) { onJumpAsideAction = std::move(action); }
    void SetFraction(FractionType value) { fraction = value; }

protected:
    virtual bool AdditionalJumpCondition() { return true; }
    virtual void OnJump() {}
    virtual bool AdditionalSprintCondition() { return true; }
    virtual void OnSprint() {} // in each step on the ground

    virtual void UpdateAnimator(const HumanoidMovementInput& input, const Vector3& move, const Vector3& velocity);

    Rigidbody* controlledRigidbody = nullptr;
    SceneObject* controlledTransform = nullptr;
    Collider* mainCollider = nullptr;
    Animator* controlledAnimator = nullptr;

private:
    void PlayFootsteps(float forward, float strafe);
    void Turn(const HumanoidMovementInput& input, const Vector3& move);
    void CheckGround(const Vector3& velocity);
    void SnapToGround(const Vector3& velocity, const RaycastHit& hit);
    void SetFriction(const Vector3& move);
    void ControlOnGround(const HumanoidMovementInput& input, const Vector3& move, Vector3& velocity);
    void ControlInAir(const Vector3& move, Vector3& velocity);
    void AddPendingJump(Vector3& velocity);
    float JumpSpeed() const;
    int JumpAsideHash() const;
    bool IsBlocked(const Vector3& move, const Vector3& velocity);
    void EndJumpAside();

    PhysicsMaterial* highFrictionMaterial;
    PhysicsMaterial* zeroFrictionMaterial;
    LayerMask groundLayerMask;
    ISoundManager& soundManager;

    bool onGround = false;
    const PhysicsMaterial* ground = nullptr; // underfoot
    bool onStickToGround = false;
    double lastAirTime = 0.0;   // game time
    float timeToClipEnd = 0.0f; // seconds to the next footstep
    float blockedTime = 0.0f;   // seconds of running against something

    bool haveAdditionalJump = false;
    Vector3 additionalJumpForceVector;
    float additionalJumpForce = 0.0f;
    float gravityReduce = 0.0f;

    bool onJumpAside = false;
    int64_t jumpAsideFrame = 0; // when it was ordered
    std::function<void()> onJumpAsideAction;
    FractionType fraction{};
};
