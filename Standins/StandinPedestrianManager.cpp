/*
 * Stands for a city without pedestrians: it knows no IDs, offers no targets and spawns no guards.
 * The one thing it really does is to give models back to the pool.
 */
#include "Bindero/Core/Inject.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Pedestrian/IPedestrianManager.h"

// The streets are empty.
class StandinPedestrianManager final : public Component, public IPedestrianManager
{
public:
    bool IsContainsParentId(int) const override { return false; }
    bool GetChildrensIds(int, std::vector<int>&) const override { return false; }
    bool IsContainsChildId(int) const override { return false; }
    LayerMask GroundLayerMask() const override { return {}; }
    LayerMask ObstacleLayerMask() const override { return {}; }
    int SpawnGuardNPCOnPoint(std::string_view, const Vector3&, const Quaternion&) override { return 0; }
    // Returns an empty pointer and leaves the object reference as the caller set it.
    std::shared_ptr<NPCStatus> RemovePedestrianControl(int, SceneObject*&) override { return {}; }
    void AddPedestrianControl(std::shared_ptr<NPCStatus>, SceneObject& npcModel) override
    {
        // Nobody will steer this NPC, so its model goes straight back to the pool instead of being
        // left in the scene. The status is dropped.
        poolManager->ReturnToPool(&npcModel);
    }
    // Emptied, so that entries from an earlier call don't linger.
    void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const override { presenters.clear(); }
    void FillNPCTargetsList(std::vector<NPCTarget>&) const override {}
    SceneObject* GetTargetTransform(int) const override { return nullptr; }
    void JumpAside(int) override {}

    Inject<IPoolManager> poolManager;
};
static const ComponentClass<StandinPedestrianManager> componentClass{"PedestrianManager", Singleton};
