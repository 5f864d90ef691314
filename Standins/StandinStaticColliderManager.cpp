#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Mission/StaticColliders/IStaticColliderManager.h"

// Takes everything for a part of the city that no body moves.
class StandinStaticColliderManager final : public Component, public IStaticColliderManager
{
public:
    bool ColliderIsStatic(const Collider& collider) const override { return !collider.Body(); }
};
static const ComponentClass<StandinStaticColliderManager> componentClass{"StaticColliderManager", Singleton};
