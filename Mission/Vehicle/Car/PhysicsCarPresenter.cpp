#include "Mission/Vehicle/Car/PhysicsCarPresenter.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<DummyPhysicsCarPresenter> componentClass{"DummyPhysicsCarPresenter"};

void PhysicsCarPresenter::Describe(Fields& fields)
{
    CarPresenter::Describe(fields);
    Required(fields)("presenterBody", presenterBody);
    fields("maxDepenetrationVelocityForRigidBody", maxDepenetrationVelocityForRigidBody);
}

void PhysicsCarPresenter::Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette,
                                float mass, int newId, float freezeAmount)
{
    presenterBody->SetDetection(CollisionDetection::Discrete);
    ResetMaxDepenetrationVelocity();
    presenterBody->SetMass(mass);
    CarPresenter::Setup(context, model, palette, mass, newId, freezeAmount);
}

void PhysicsCarPresenter::SetMaxDepenetrationVelocity(float velocity)
{
    presenterBody->SetMaxDepenetrationVelocity(velocity);
}

void PhysicsCarPresenter::ResetMaxDepenetrationVelocity()
{
    SetMaxDepenetrationVelocity(maxDepenetrationVelocityForRigidBody);
}
