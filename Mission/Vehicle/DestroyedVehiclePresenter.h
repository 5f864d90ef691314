#pragma once

#include "Mission/Vehicle/VehiclePresenter.h"

class DestroyedVehicleModelHelper;

// The body of any wreck.
class DestroyedVehiclePresenter final : public VehiclePresenter, public virtual IPhysicsVehiclePresenter
{
public:
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override;

    // Parts of the model come off.
    void DetachVehicleParts();

    Rigidbody& GetRigidBody() const override { return *presenterBody; }

    void Describe(Fields& fields) override;

protected:
    Rigidbody* Body() const override { return presenterBody.Get(); }

private:
    DestroyedVehicleModelHelper& Wreck() const;

    Ref<Rigidbody> presenterBody; // set by designers
};
