/*
 * Turns the place that a derived class names into a request to the pathfinder. The request runs
 * under the car's vehicle ID, by which GetPathFromRequest and RemovePathRequest refer to it later.
 */
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"

#include "Bindero/Core/BinderoContext.h"
#include "Mission/PathFinding/IPathfindManager.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

bool PathRequestDecision::GetDecision(BinderoContext& context, CarBehaviourController& controller) const
{
    const CarContainer& car = controller.Car();
    // Must come before Target, which may set it anew. A point left from an earlier request would
    // make GetPathFromRequest add a stretch of lane to a way that leads elsewhere.
    car.status->roadPointForReturnToTraffic = nullptr;
    const std::optional<Vector3> target = Target(context, car);
    return target && context.GetBean<IPathfindManager>().CreatePathRequest(
                         car.status->vehicleID, car.presenter->GetWayPointSensorTransform()->Position(), *target,
                         RequestAgent::Car);
}
