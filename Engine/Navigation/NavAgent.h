#pragma once

#include "Engine/Navigation/NavMesh.h"
#include "Engine/Objects/Component.h"

// Walks its object along paths of the navigation mesh, or only plans them for someone else who does.
class NavAgent final : public Component
{
public:
    // True while enabled and placed on the mesh. Enabling places the agent at the nearest point of the mesh.
    bool IsOnNavMesh() const { return isOnMesh; }

    // False, and nothing changes, when there is no mesh near the point.
    bool Warp(const Vector3& position);

    // Plans anew. False when the agent is not on the mesh.
    bool SetDestination(const Vector3& position);
    const Vector3& Destination() const { return destination; }
    bool IsPathPending() const;
    const std::vector<Vector3>& Corners() const;

    // The next corner to walk to; the agent's own position without a path.
    Vector3 SteeringTarget() const;

    // Along the path; infinite while it isn't known.
    float RemainingDistance() const;

    bool IsStopped() const { return isStopped; }
    void SetStopped(bool stopped) { isStopped = stopped; }

    float Speed() const { return speed; } // m/s; 0 only plans
    void SetSpeed(float newSpeed) { speed = newSpeed; }
    float AngularSpeed() const { return angularSpeed; } // degrees/s
    void SetAngularSpeed(float newSpeed) { angularSpeed = newSpeed; }

    const Vector3& Velocity() const { return velocity; }
    void SetVelocity(const Vector3& newVelocity) { velocity = newVelocity; }

    // Whether the agent moves and turns its object.
    void SetUpdatePosition(bool on) { updatePosition = on; }
    void SetUpdateRotation(bool on) { updateRotation = on; }

    uint32_t AreaMask() const { return areaMask; }
    void SetAreaMask(uint32_t mask) { areaMask = mask; }

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Frame() override;

private:
    float speed = 3.5f;
    float angularSpeed = 120.0f;
    float acceleration = 8.0f; // m/s²
    uint32_t areaMask = NavArea::All;
    bool updatePosition = true;
    bool updateRotation = true;

    Vector3 destination;
    Vector3 velocity;
    bool isOnMesh = false;
    bool isStopped = false;
};
