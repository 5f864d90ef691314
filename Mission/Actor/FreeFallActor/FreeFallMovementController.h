#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"

class Animator;
class Rigidbody;
class SceneObject;

// What somebody who falls wants to do in one physics step.
struct FreeFallMovementInput
{
    float forwardInput = 0.0f; // -1 to 1, as the next
    float sideInput = 0.0f;    // positive to the right
    Vector3 lookDirection;     // in the world
};

// Steers a falling body: it drifts forward, faster where its owner wants to go.
class FreeFallMovementController
{
public:
    explicit FreeFallMovementController(LayerMask ground) : ground(ground) {}

    // The body must live until DeInit, which stops it.
    void Init(Rigidbody& rigidbody, SceneObject& transform, Animator& animator);
    void DeInit();

    // In each physics step.
    void MoveProcess(const FreeFallMovementInput& input);
    bool IsOnGround() const { return isOnGround; }

private:
    LayerMask ground;
    Rigidbody* controlledRigidbody = nullptr;
    SceneObject* controlledTransform = nullptr;
    Animator* controlledAnimator = nullptr;
    bool isOnGround = false;
};
