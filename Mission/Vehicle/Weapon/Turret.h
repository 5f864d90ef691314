#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"

class Rigidbody;

// A gun of a vehicle: a tower that turns, and on it a barrel that rises.
class Turret : public Component
{
public:
    struct TurretPosition
    {
        Vector3 towerStartLocalPosition;
        Quaternion towerStartLocalRotation;
        Quaternion barrelStartLocalRotation;
    };

    // Ties it to the body of the vehicle, or to none.
    virtual void SetupTurret(Rigidbody* vehicleBody) = 0;

    // Turns it a little further towards a point in the world.
    virtual void AimProcess(const Vector3& aim, float deltaTime) = 0;

    TurretPosition CurrentPosition() const;
    void SetCurrentPosition(const TurretPosition& position);

    // As designers have put it.
    void ResetPositionsRotations();

    // Where shots leave.
    const std::vector<Ref<SceneObject>>& FireTransforms() const { return firePositionTransforms; }

    void Describe(Fields& fields) override;
    void Created() override;

protected:
    // Turns the barrel towards a point that the tower sees there, within limits above and below level. In degrees.
    void RaiseBarrel(const Vector3& aimFromTower, float elevation, float depression, float maxTurn);

    // Set by designers
    Ref<SceneObject> turretBase;
    Ref<SceneObject> turretTower;
    Ref<SceneObject> turretBarrel;

private:
    std::vector<Ref<SceneObject>> firePositionTransforms;

    TurretPosition initPosition;
};
