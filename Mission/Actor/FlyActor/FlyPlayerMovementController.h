#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"

class Animator;
class CapsuleCollider;
class Fields;
class IPlayerManager;
class Rigidbody;
class SceneObject;

// What somebody who flies wants to do in one physics step.
struct FlyMovementInput
{
    float forwardInput = 0.0f; // -1 to 1, as the next
    float sideInput = 0.0f;    // positive to the right
    bool sprintInput = false;
    Vector3 lookDirection; // in the world
};

struct FlyParametrs
{
    float normalSpeed = 0.0f; // metres a second, as the next
    float sprintSpeed = 0.0f;

    void Describe(Fields& fields);
};

// Flies where its owner looks. Near obstacles the body gets upright and turns faster.
class FlyPlayerMovementController
{
public:
    FlyPlayerMovementController(const FlyParametrs& parametrs, IPlayerManager& playerManager, LayerMask obstacles);

    // The body must live until DeInit. Without a capsule no obstacles are seen.
    void Init(Rigidbody& rigidbody, SceneObject& transform, Animator& animator, const CapsuleCollider* hips);
    void DeInit() { controlledRigidbody = nullptr; }

    // In each physics step.
    void MoveProcess(FlyMovementInput input);

private:
    void PredictCollision();
    void Turn(const Vector3& lookDirection);
    void Animate(const FlyMovementInput& input);

    FlyParametrs flyParametrs;
    IPlayerManager& playerManager;
    LayerMask predictionCollisionLayerMask;

    Rigidbody* controlledRigidbody = nullptr;
    SceneObject* controlledTransform = nullptr;
    Animator* controlledAnimator = nullptr;
    const CapsuleCollider* hipsOrientedCollider = nullptr;

    bool isTired = false; // since he began this sprint
    bool predictionCollisionDetected = false;
    double predictionCollisionCheckNextTime = 0.0;
};
