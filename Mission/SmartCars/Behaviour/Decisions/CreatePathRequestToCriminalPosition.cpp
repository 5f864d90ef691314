#include "Bindero/Core/BinderoContext.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"

namespace
{
// Where the police search.
class CreatePathRequestToCriminalPosition final : public PathRequestDecision
{
protected:
    std::optional<Vector3> Target(BinderoContext& context, const CarContainer&) const override
    {
        return context.GetBean<IPoliceManager>().SearchCriminalPosition();
    }
};
const AssetClass<CreatePathRequestToCriminalPosition> assetClass{"CreatePathRequestToCriminalPosition"};
}
