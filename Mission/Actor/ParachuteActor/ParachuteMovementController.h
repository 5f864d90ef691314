#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Layers.h"

class Rigidbody;
class SceneObject;

// What somebody under a parachute wants to do in one physics step.
struct ParachuteMovementInput
{
    float forwardInput = 0.0f; // -1 to 1, as the next; forward dives
    float sideInput = 0.0f;    // positive to the right
    Vector3 lookDirection;     // in the world
};

// Lets a body glide under a parachute: it turns and banks to the side, and sinks faster nose down.
class ParachuteMovementController
{
public:
    explicit ParachuteMovementController(LayerMask ground) : ground(ground) {}

    // The body must live until DeInit, which stops it. It swings about a point so many metres above its feet. More
    // manoeuvrability turns and banks faster.
    void Init(Rigidbody& rigidbody, SceneObject& transform, float yRotationPointOffset, float glideSkillManeurability);
    void DeInit();

    // In each physics step.
    void MoveProcess(ParachuteMovementInput input);

    // Or held by something else, such as the edge of a roof or a rail along which he slides.
    bool IsOnGround() const { return isOnGround; }

    // Eases towards this share of the usual speed.
    void SlowDownParachute(float mult);

private:
    bool Stands() const;
    void Turn(const Vector3& move);
    float Sink(const Vector3& move, float yVelocity) const;
    void SetSpeed(const Vector3& move, float yVelocity);
    void Swing(const ParachuteMovementInput& input, const Vector3& angles, const Vector3& pivot, float yVelocity);

    LayerMask ground;
    Rigidbody* controlledRigidbody = nullptr;
    SceneObject* controlledTransform = nullptr;
    float rotationOffset = 0.0f;
    float glideManeurability = 0.0f;
    float shootVelocityMultiplicator = 1.0f;
    bool isOnGround = false;
    float heldTime = 0.0f; // seconds
};
