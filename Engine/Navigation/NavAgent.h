#pragma once

#include "Engine/Navigation/PathRequest.h"
#include "Engine/Objects/Component.h"

// Walks its object along paths over the ground, or only plans them for someone else who moves it.
class NavAgent final : public Component
{
public:
    // Enabled, and there was ground near the object when it was enabled or last warped.
    bool IsOnNavMesh() const { return isOnMesh && IsActiveAndEnabled(); }

    // Puts the object on the ground near a point. False, and nothing changes, where there is none.
    bool Warp(const Vector3& position);

    // May be told in every frame: plans anew when the place has changed, and now and then on the way. False when the
    // agent is not on the mesh.
    bool SetDestination(const Vector3& position);
    bool IsPathPending() const { return path.IsPending(); }
    const std::vector<Vector3>& Corners() const { return path.Corners(); }

    // The next corner to go to; the object's own position without a path.
    Vector3 SteeringTarget() const;

    // Along the path; infinite until there is one.
    float RemainingDistance() const;

    bool IsStopped() const { return isStopped; }
    void SetStopped(bool stopped) { isStopped = stopped; }

    float Speed() const { return speed; } // m/s; 0 only plans
    void SetSpeed(float newSpeed) { speed = newSpeed; }
    void SetAngularSpeed(float newSpeed) { angularSpeed = newSpeed; }

    const Vector3& Velocity() const { return velocity; }
    void SetVelocity(const Vector3& newVelocity) { velocity = newVelocity; }

    // Whether the agent moves and turns its object.
    void SetUpdatePosition(bool on) { updatePosition = on; }
    void SetUpdateRotation(bool on) { updateRotation = on; }

    uint32_t AreaMask() const { return areaMask; }

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Frame() override;

private:
    void Plan();
    void Move(float delta);
    Vector3 AroundObstacles(const Vector3& direction) const;

    float speed = 3.5f;
    float angularSpeed = 120.0f;
    float acceleration = 8.0f;  // m/s²
    std::vector<NavArea> areas; // where it may go; everywhere when empty
    uint32_t areaMask = AllNavAreas;
    bool updatePosition = true;
    bool updateRotation = true;

    PathRequest path;
    Vector3 destination;
    Vector3 velocity;
    double planTime = 0.0;
    size_t nextCorner = 0;
    bool hasDestination = false;
    bool isPlanNew = false;
    bool isOnMesh = false;
    bool isStopped = false;
};
