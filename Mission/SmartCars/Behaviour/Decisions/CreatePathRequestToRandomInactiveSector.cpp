/*
 * Aims a path request at a random road point, whatever car asks.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"
#include "Mission/TrafficManager/ITrafficManager.h"

namespace
{
// Out of the player's sight.
class CreatePathRequestToRandomInactiveSector final : public PathRequestDecision
{
protected:
    std::optional<Vector3> Target(BinderoContext& context, const CarContainer&) const override
    {
        const RoadPoint* point = context.GetBean<ITrafficManager>().GetRandomRoadPointInactiveSector();
        // Without a point the empty result makes PathRequestDecision answer no, and no request
        // goes to the pathfinder.
        return point ? std::optional(point->point) : std::nullopt;
    }
};
const AssetClass<CreatePathRequestToRandomInactiveSector> assetClass{"CreatePathRequestToRandomInactiveSector"};
}
