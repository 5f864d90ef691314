#include "Mission/VehicleDelivery/DeliveryVehiclePresenter.h"

#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<DeliveryVehiclePresenter> componentClass{"DeliveryVehiclePresenter"};

void DeliveryVehiclePresenter::Describe(Fields& fields)
{
    VehiclePresenter::Describe(fields);
    fields("presenterBody", presenterBody);
}

void DeliveryVehiclePresenter::Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette,
                                     float mass, int newId, float freezeAmount)
{
    presenterBody->SetMass(mass);
    VehiclePresenter::Setup(context, model, palette, mass, newId, freezeAmount);
}
