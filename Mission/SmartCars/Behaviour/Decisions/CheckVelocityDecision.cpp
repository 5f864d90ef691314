#include "Engine/Physics/Rigidbody.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

namespace
{
// Whether the car is slower.
class CheckVelocityDecision final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController& controller) const override
    {
        return controller.Car().presenter->GetRigidBody().Velocity().Length() < minVelocity;
    }

    void Describe(Fields& fields) override { fields("minVelocity", minVelocity); }

private:
    float minVelocity = 0.0f; // metres a second
};
const AssetClass<CheckVelocityDecision> assetClass{"CheckVelocityDecision"};
}
