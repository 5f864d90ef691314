#include "Mission/Vehicle/DestroyedVehiclePresenter.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Vehicle/DestroyedVehicleModelHelper.h"

static const ComponentClass<DestroyedVehiclePresenter> componentClass{"DestroyedVehiclePresenter"};

void DestroyedVehiclePresenter::Describe(Fields& fields)
{
    VehiclePresenter::Describe(fields);
    Required(fields)("presenterBody", presenterBody);
}

void DestroyedVehiclePresenter::Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette,
                                      float mass, int newId, float freezeAmount)
{
    VehiclePresenter::Setup(context, model, palette, mass, newId, freezeAmount);
    presenterBody->SetMass(mass);
    Wreck().ResetDetachParts();
}

void DestroyedVehiclePresenter::DetachVehicleParts()
{
    Wreck().DetachParts();
}

DestroyedVehicleModelHelper& DestroyedVehiclePresenter::Wreck() const
{
    return dynamic_cast<DestroyedVehicleModelHelper&>(*Model());
}
