#pragma once

#include "Mission/Vehicle/Weapon/Turret.h"

// Turns at even speeds, whatever the vehicle does.
class NonPhysicsTurret final : public Turret
{
public:
    void SetupTurret(Rigidbody*) override {}
    void AimProcess(const Vector3& aim, float deltaTime) override;

    void Describe(Fields& fields) override;

private:
    // Set by designers
    float turnRate = 30.0f; // of the barrel, degrees a second
    float turnTowerRate = 30.0f;
    float elevation = 60.0f; // how far the barrel rises, degrees
    float depression = 5.0f;
    bool limitTraverse = false; // the tower turns only so far
    float leftTraverse = 60.0f;
    float rightTraverse = 60.0f;
};
