#include "Mission/Vehicle/FlyingPresenter.h"
#include "Mission/Vehicle/Helicopter/HelicopterModelHelper.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"

class HelicopterPresenter : public FlyingPresenter<HelicopterModelHelper>, public virtual IHelicopterPresenter
{
public:
    HelicopterVehicleParent* GetHelicopterVehicle() const override
    {
        return Parts() ? Parts()->vehicle.Get() : nullptr;
    }
    std::span<const Ref<SceneObject>> GetSmallBlades() const override
    {
        return Parts() ? Parts()->vehicle->SmallBlades() : std::span<const Ref<SceneObject>>();
    }
    std::span<const Ref<SceneObject>> GetBigBlades() const override
    {
        return Parts() ? Parts()->vehicle->BigBlades() : std::span<const Ref<SceneObject>>();
    }

protected:
    // Its rotors run down after it was left.
    bool IsSimulated() const override { return true; }
};

class ComplexHelicopterPresenter final : public HelicopterPresenter, public IComplexHelicopterPresenter
{
    bool IsComplex() const override { return true; }
};

class DummyPhysicsHelicopterPresenter final : public HelicopterPresenter, public IDummyPhysicsHelicopterPresenter
{
    bool IsComplex() const override { return false; }
};

static const ComponentClass<ComplexHelicopterPresenter> complexClass{"ComplexHelicopterPresenter"};
static const ComponentClass<DummyPhysicsHelicopterPresenter> physicsClass{"DummyPhysicsHelicopterPresenter"};
