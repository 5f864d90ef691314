#pragma once

#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Vehicle/VehiclePresenter.h"

// What the bodies of helicopters and aircraft share. The model has its part list on its root, a ModelHelper.
template <class ModelHelper>
class FlyingPresenter : public VehiclePresenter, public virtual IPhysicsVehiclePresenter
{
public:
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override
    {
        presenterBody->SetDetection(CollisionDetection::Discrete);
        presenterBody->SetMass(mass);
        presenterBody->SetUsesGravity(true);
        VehiclePresenter::Setup(context, model, palette, mass, newId, freezeAmount);
        modelHelper = dynamic_cast<ModelHelper*>(Model());
        if (!modelHelper)
            throw std::invalid_argument("Presenter not compatible for this VehicleModel");
        modelHelper->simpleBody->SetActive(!IsComplex());
        modelHelper->complexBody->SetActive(IsComplex());
        modelHelper->vehicle->SetupVehicle(IsSimulated() ? Body() : nullptr);
    }

    void DeInit() override
    {
        if (modelHelper)
        {
            modelHelper->vehicle->SetupVehicle(nullptr);
            modelHelper->complexBody->SetActive(false); // other bodies take the model as it is
            modelHelper->simpleBody->SetActive(true);
        }
        modelHelper = nullptr;
        VehiclePresenter::DeInit();
    }

    Rigidbody& GetRigidBody() const override { return *presenterBody; }

    void Describe(Fields& fields) override
    {
        VehiclePresenter::Describe(fields);
        Required(fields)("presenterBody", presenterBody);
    }

protected:
    // Whether somebody flies it, so that it needs all its colliders.
    virtual bool IsComplex() const = 0;

    // Whether its flight model moves the body.
    virtual bool IsSimulated() const { return IsComplex(); }

    Rigidbody* Body() const override { return presenterBody.Get(); }
    ModelHelper* Parts() const { return modelHelper; }

private:
    Ref<Rigidbody> presenterBody; // set by designers
    ModelHelper* modelHelper = nullptr;
};
