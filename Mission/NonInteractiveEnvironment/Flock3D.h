#pragma once

#include "Engine/Maths/Ranges.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Mission/NonInteractiveEnvironment/FlockSpawn.h"

NAMED_ENUM(FlockState, ReadyForSpawn = -1, Idle = 0, Run = 1)

// Up to twenty animals that are the particles of one system. They rest until the player comes near. Then they stay
// together, apart from each other and in one direction, from anchor to anchor.
class Flock3D final : public Component
{
public:
    static constexpr int MostAnimals = 20;

    FlockState CurrentState() const { return currentState; }
    FlockPrototype Prototype() const { return flockPrototype; }

    // Of one of the animals.
    const Vector3& FlockWorldCenter() const { return center; }

    void Spawn(FlockSpawn& spawn);

    // Its place is free again.
    void Release();
    void UpdateProcess(const Vector3& playerPosition, const Vector3& playerVelocity);

    void Describe(Fields& fields) override;

private:
    struct Settings
    {
        int turnSpeed = 10;                // share of a change of course in a second, times this
        int minSpeed = 6;                  // metres a second
        int maxSpeed = 15;                 // metres a second
        float cohesionRadius = 7.0f;       // metres; who is nearer is a neighbour
        float cohesionPlayerRadius = 7.0f; // the same for the player, who is flown along with and round
        float separationDistance = 5.0f;   // metres; who is nearer is avoided
        float cohesionCoefficient = 1.0f;
        float alignmentCoefficient = 4.0f;
        float separationCoefficient = 10.0f;
        float checkNextAnchorDelay = 2.0f; // seconds at an anchor, at least
    };

    std::span<Particle> Animals() const;
    void IdleProcess(const Vector3& playerPosition, const Vector3& playerVelocity);
    void RunProcess(const Vector3& playerPosition, const Vector3& playerVelocity);
    Vector3 CalculateVelocity(std::span<const Particle> lower, const Particle& animal, const Vector3& playerPosition,
                              const Vector3& playerVelocity) const;
    Vector3 FlockLimitBounds(const FlockAnchor& anchor, const Vector3& position, const Vector3& velocity) const;

    // Set by designers
    FlockPrototype flockPrototype = FlockPrototype::Bird;
    Ref<ParticleSystem> controlledParticleSystem;
    RangedFloat startSize{1.0f, 1.0f};
    Mesh* idleMesh = nullptr;
    Mesh* runMesh = nullptr;
    Settings settings;

    FlockState currentState = FlockState::ReadyForSpawn;
    Ref<FlockSpawn> flockSpawn;
    size_t currentAnchorIndex = 0;
    double nextTimeCheckAnchor = 0.0;
    Vector3 center;
    RandomGenerator chance; // of looks
};
