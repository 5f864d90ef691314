/*
 * Takes back the path request that runs under the car's vehicle ID, and answers with what the
 * pathfinder returns.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/PathFinding/IPathfindManager.h"
#include "Mission/SmartCars/Behaviour/CarDecision.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
class RemovePathRequest final : public CarDecision
{
public:
    bool GetDecision(BinderoContext& context, CarBehaviourController& controller) const override
    {
        return context.GetBean<IPathfindManager>().RemovePathRequest(controller.Car().status->vehicleID);
    }
};
const AssetClass<RemovePathRequest> assetClass{"RemovePathRequest"};
// A second name for the same class, so assets that use either name get the same decision.
const AssetClass<RemovePathRequest> sameClass{"RemovePathRequestToPlayer"};
}
