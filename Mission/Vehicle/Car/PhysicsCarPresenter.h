#pragma once

#include "Mission/Vehicle/Car/CarPresenter.h"

// A car that physics moves.
class PhysicsCarPresenter : public CarPresenter, public virtual IPhysicsCarPresenter
{
public:
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override;

    Rigidbody& GetRigidBody() const override { return *presenterBody; }
    void SetMaxDepenetrationVelocity(float velocity) override;
    void ResetMaxDepenetrationVelocity() override;

    void Describe(Fields& fields) override;

protected:
    Rigidbody* Body() const override { return presenterBody.Get(); }

private:
    // Set by designers
    Ref<Rigidbody> presenterBody;
    float maxDepenetrationVelocityForRigidBody = 0.2f; // metres a second
};

class DummyPhysicsCarPresenter final : public PhysicsCarPresenter, public IDummyPhysicsCarPresenter
{
};
