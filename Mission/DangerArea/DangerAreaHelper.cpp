#include "Mission/DangerArea/DangerAreaHelper.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"

#include <algorithm>

static const ComponentClass<DangerAreaHelper> componentClass{"DangerAreaHelper"};

void DangerAreaHelper::ConvertCollidersToAreas()
{
    constexpr float MinDiffBetweenAreas = 0.5f; // metres
    for (const BoxCollider* box : Object().GetAllInChildren<BoxCollider>(true))
    {
        const Vector3 center = box->Object().Position() + box->Centre();
        const auto known = std::ranges::find_if(areas, [&](const DangerArea& area)
                                                { return Distance(area.center, center) < MinDiffBetweenAreas; });
        if (known != areas.end())
            known->size = box->Size();
        else
            areas.push_back({center, box->Size(), FractionType::Army});
    }
}
