#include "Mission/Vehicle/Car/ComplexCarPresenter.h"
#include "Mission/Vehicle/Tank/ITankPresenter.h"
#include "Mission/Vehicle/Tank/TankModelHelper.h"

// A tank that somebody drives.
class ComplexTankPresenter final : public ComplexCarPresenter, public IComplexTankPresenter
{
};

// A tank that stands about.
class DummyPhysicsTankPresenter final : public PhysicsCarPresenter, public IDummyPhysicsTankPresenter
{
public:
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override
    {
        PhysicsCarPresenter::Setup(context, model, palette, mass, newId, freezeAmount);
        if (!dynamic_cast<const TankModelHelper*>(Model()))
            throw std::invalid_argument("Presenter not compatible for this VehicleModel");
    }
};

static const ComponentClass<ComplexTankPresenter> complexClass{"ComplexTankPresenter"};
static const ComponentClass<DummyPhysicsTankPresenter> physicsClass{"DummyPhysicsTankPresenter"};
