#pragma once

#include "Mission/Vehicle/VehiclePresenter.h"

// The body of any vehicle on its way down.
class DeliveryVehiclePresenter final : public VehiclePresenter, public IPhysicsVehiclePresenter
{
public:
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override;

    Rigidbody& GetRigidBody() const override { return *presenterBody; }

    void Describe(Fields& fields) override;

private:
    Ref<Rigidbody> presenterBody; // set by designers; it falls as slowly as its damping lets it
};
