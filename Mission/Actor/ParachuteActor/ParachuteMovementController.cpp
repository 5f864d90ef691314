#include "Mission/Actor/ParachuteActor/ParachuteMovementController.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/GroundUnderfoot.h"

#include <cmath>
#include <limits>

namespace
{
constexpr float ParachuteGlideSpeed = 15.0f; // metres a second, as the next
constexpr float MaxVerticalVelocity = 3.0f;  // half of what a dive reaches
constexpr float RotationLimitAngleZ = 20.0f; // degrees, as the next
constexpr float RotationLimitAngleX = 15.0f;
constexpr float SlowestTurn = 45.0f; // degrees a second, as the next
constexpr float TurnPerManeurability = 5.0f;
constexpr float TailorCoef = 0.5f;
constexpr float FlyRange = 1.5f;
constexpr float SlowDownShare = 0.1f; // of the way, each time
constexpr float FallingSpeed = 2.0f;  // metres a second; what falls faster carries nobody
constexpr float LongestHold = 2.0f;   // seconds; whoever brushes against a wall gets free sooner
}

void ParachuteMovementController::Init(Rigidbody& rigidbody, SceneObject& transform, float yRotationPointOffset,
                                       float glideSkillManeurability)
{
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    rotationOffset = yRotationPointOffset;
    glideManeurability = glideSkillManeurability;
    shootVelocityMultiplicator = 1.0f;
    isOnGround = false;
    heldTime = 0.0f;
}

void ParachuteMovementController::DeInit()
{
    if (controlledRigidbody)
        controlledRigidbody->SetVelocity({});
    controlledRigidbody = nullptr;
}

void ParachuteMovementController::SlowDownParachute(float mult)
{
    shootVelocityMultiplicator = Lerp(shootVelocityMultiplicator, Clamp01(mult), SlowDownShare);
}

void ParachuteMovementController::MoveProcess(ParachuteMovementInput input)
{
    // A thumb never pulls quite straight back: a little to the side hardly turns him, else he would fly in circles.
    input.sideInput = std::pow(input.sideInput, 3.0f);

    // In free air gravity alone makes him sink faster in each step.
    const float slowestFall = Physics::Gravity().Length() * Time::Delta() * 0.5f;
    const bool isHeld = std::abs(controlledRigidbody->Velocity().y) < slowestFall;
    heldTime = isHeld ? heldTime + Time::Delta() : 0.0f;

    const Vector3 angles = controlledTransform->Rotation().EulerAngles();
    const Vector3 pivot = controlledTransform->Position() + controlledTransform->Up() * rotationOffset;
    const Vector3 right = Cross(input.lookDirection.Flat().Normalised(), -Vector3::Up);
    const Vector3 move = -Vector3::Up * input.forwardInput + right * (input.sideInput * glideManeurability);

    Turn(move);
    const float yVelocity = Sink(move, controlledRigidbody->Velocity().y);
    SetSpeed(move, yVelocity);
    controlledRigidbody->SetAngularVelocity({}); // a wall that was grazed would turn the glide for good
    Swing(input, angles, pivot, yVelocity);
    isOnGround = Stands() || heldTime > LongestHold;
}

// Whoever has just left an aircraft may have it falling below him.
bool ParachuteMovementController::Stands() const
{
    RaycastHit hit;
    return FindGroundUnderfoot(controlledTransform->Position(), ground, hit) &&
           (!hit.Body() || hit.Body()->Velocity().y > -FallingSpeed);
}

// Levels the body, too.
void ParachuteMovementController::Turn(const Vector3& move)
{
    const Vector3 forward = controlledTransform->Forward();
    const Vector3 goal = Lerp(forward, move.Flat(), Time::Delta());
    const float angle = Angle(forward, goal);
    const float most = (SlowestTurn + TurnPerManeurability * glideManeurability) * Time::Delta();
    controlledTransform->SetForward(angle > most ? Slerp(forward, goal.Normalised(), most / angle) : goal);
}

float ParachuteMovementController::Sink(const Vector3& move, float yVelocity) const
{
    const float up = move.Normalised().y;
    const float target = (up - 1.0f) * MaxVerticalVelocity * std::abs(up);
    return Lerp(yVelocity, target, glideManeurability * Time::Delta());
}

void ParachuteMovementController::SetSpeed(const Vector3& move, float yVelocity)
{
    const Vector3 heading = controlledTransform->Forward().Flat().Normalised();
    const float speed = (move.y + FlyRange) * TailorCoef * ParachuteGlideSpeed * shootVelocityMultiplicator;
    controlledRigidbody->SetVelocity(
        ClampLength(heading * speed + Vector3::Up * yVelocity, ParachuteGlideSpeed * shootVelocityMultiplicator));
}

// The angles and the pivot are those before the turn, which has levelled the body about its feet.
void ParachuteMovementController::Swing(const ParachuteMovementInput& input, const Vector3& angles,
                                        const Vector3& pivot, float yVelocity)
{
    const float share = Clamp01(glideManeurability * Time::Delta());
    const float limit = rotationOffset > 0.0f ? Time::Delta() * std::abs(yVelocity) * glideManeurability *
                                                    RadiansToDegrees * 0.5f / rotationOffset
                                              : std::numeric_limits<float>::max();
    const float pitch = DeltaAngle(0.0f, angles.x);
    const float pitchGoal = input.forwardInput * RotationLimitAngleX;
    const float bank = DeltaAngle(0.0f, angles.z);
    const float bankGoal = -input.sideInput * glideManeurability * RotationLimitAngleZ;
    controlledTransform->SetRotation(Quaternion::Euler(pitch + std::clamp((pitchGoal - pitch) * share, -limit, limit),
                                                       controlledTransform->Rotation().EulerAngles().y,
                                                       std::clamp(Lerp(bank, bankGoal, share), -limit, limit)));
    controlledTransform->SetPosition(pivot - controlledTransform->Up() * rotationOffset);
}
