/*
 * Accepts a container of meshes and returns without touching it, so the separate meshes remain in
 * use and nothing has to be undone.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/SkinnedMeshCombiner/ISkinnedMeshCombiner.h"

// Leaves clothes as they are.
class StandinSkinnedMeshCombiner final : public Component, public ISkinnedMeshCombiner
{
public:
    void CombineSkinMeshes(ICombinableMeshContainer&) override {}
};
static const ComponentClass<StandinSkinnedMeshCombiner> componentClass{"StandinSkinnedMeshCombiner", Singleton};
