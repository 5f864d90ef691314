#include "Mission/Camera/CameraBounds.h"
#include "Mission/Camera/ICameraBoundsManager.h"
#include "Mission/SectorManager/HelperManager.h"

static const ComponentClass<CameraBounds> boundsClass{"CameraBounds"};
static const ComponentClass<CameraBoundsHelper> helperClass{"CameraBoundsHelper"};

// Lifts the camera out of the volumes that designers have closed to it.
class CameraBoundsManager final : public HelperManager<CameraBounds>, public ICameraBoundsManager
{
public:
    bool BorderPosition(const Vector3& sourcePosition, Vector3& nearestPosition) const override
    {
        for (const Ref<CameraBounds>& bounds : ActiveObjects())
        {
            if (!bounds)
                continue;
            const Vector3 local = bounds->Object().ToLocalPoint(sourcePosition);
            if (!bounds->Value().Contains(local))
                continue;
            nearestPosition = bounds->Object().ToWorldPoint({local.x, bounds->Value().High().y, local.z});
            return true;
        }
        nearestPosition = sourcePosition;
        return false;
    }
};
static const ComponentClass<CameraBoundsManager> componentClass{"CameraBoundsManager", Singleton};
