#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/DynamicObject/IDynamicObjectHolder.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <algorithm>

void QuestAreaCleaner::Clear(const Vector3& worldPos, float radius)
{
    std::array<Collider*, 100> colliders;
    const int count =
        Physics::Overlap(QueryShape::Sphere(worldPos, radius), colliders, checkLayerMask, Triggers::Ignored);
    foundedId.clear();
    for (int i = 0; i < count; ++i)
        if (const auto* entity = colliders[i]->OnRoot<IWithID>();
            entity && std::ranges::find(foundedId, entity->ID()) == foundedId.end())
            foundedId.push_back(entity->ID());
    for (const int id : foundedId)
        questReferences->Get<IUniversalDialer>().Dial<IDynamicObjectHolder>(id).ClearAreaFromObject(id, worldPos,
                                                                                                    radius);
}
