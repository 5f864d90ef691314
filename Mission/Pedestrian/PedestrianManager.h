#pragma once

#include "Mission/NPC/INPCHolder.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Pedestrian/PedestrianContainer.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/RuntimeID/EntityList.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/UniversalDialing/SimpleEntityOwner.h"

class BinderoContext;
class IBattlefieldManager;
class ICameraManager;
class IDangerAreaManager;
class IDatabaseManager;
class IFakeShadowManager;
class INPCManager;
class IPoolManager;
class IRuntimeGeneratorID;
class ISoundManager;

// Owns the people in the streets, who walk and stand and nothing else. PedestrianSpawner lets them come and go.
class PedestrianManager final : public Component,
                                public IPedestrianManager,
                                public SimpleEntityOwner,
                                public IPolicemanHolder,
                                public INPCHolder,
                                public IPostResolved
{
public:
    using PostResolveDependency = Types<IRoadManager, ISectorManager>;

    void PostResolved() override;
    void Frame() override;

    // Where people walk, and where they stand guard
    const BySector<const RoadPoint*>& WalkerPoints() const { return walkerPoints; }
    const BySector<const RoadPoint*>& GuardPoints() const { return guardPoints; }

    // Who there is
    const EntityList<PedestrianContainer>& All() const { return managedPedestrians; }
    void SpawnWalker(const NPCInfo& info, const RoadPoint& point);
    void SpawnGuard(const NPCInfo& info, const RoadPoint& point);
    int SpawnGuardNPCOnPoint(std::string_view npcName, const Vector3& position, const Quaternion& rotation) override;
    void Remove(int id);
    void FadeAway(int id);
    std::shared_ptr<NPCStatus> RemovePedestrianControl(int id, SceneObject*& npcModel) override;
    void AddPedestrianControl(std::shared_ptr<NPCStatus> status, SceneObject& npcModel, float speed) override;

    // To those who do more than walk. The ID stays. Quests count on their actors, so these stand where they are,
    // whatever happens to them.
    void HandOver(int id) override;

    bool IsContainsParentId(int id) const override { return managedPedestrians.Find(id); }
    EntityType GetTargetType() const override { return EntityType::NPC; }
    int GetNpcCount() const override { return managedPedestrians.Size(); }
    int GetNpcCount(int& pedestriansCount, int& guardCount) const; // those who walk and those who stand, apart
    void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const override;
    void FillNPCTargetsList(std::vector<NPCTarget>& targets) const override;
    SceneObject* GetTargetTransform(int id) const override;
    SceneObject* GetTransformForGrab(int id) override { return GetTargetTransform(id); }
    bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const override;
    LayerMask GroundLayerMask() const override { return walk.groundLayerMask; }
    LayerMask ObstacleLayerMask() const override { return walk.obstacleLayerMask; }

    // What some of them feel otherwise than all simple entities
    void HitMelee(const HitParams& hitParams) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void JumpAside(int id) override;
    bool IsQuestActor(int id) const override;
    void IDInBattlefield(int objID, int bfID, bool idIsMemberBf, const Vector3& bfCenter, float bfRadius) override;
    void ClearAreaFromObject(int idObject, const Vector3& worldPos, float radius) override;

    // Police
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    bool MakePolicemanActive(int id) override;
    bool IsIDPoliceman(int id) const override;

    void Describe(Fields& fields) override;

private:
    PedestrianContainer& Add(std::shared_ptr<NPCStatus> status, SceneObject& npcModel);
    PedestrianContainer& AddNew(const NPCInfo& info, float balance, const Vector3& position,
                                const Quaternion& rotation);
    void Fade(PedestrianContainer& pedestrian);
    bool LeadToPavement(PedestrianContainer& pedestrian) const;
    const RoadPoint* GetNearestPoint(const Vector3& position) const;
    bool IsTrespassElsewhere(int bfID, FractionType fraction) const;
    void Scream(const PedestrianContainer& pedestrian);

    // Set by designers
    PedestrianController::Settings walk;
    float moveSpeed = 1.6f; // metres a second
    Ref<DummyNPCPresenter> dummyNPCPresenterPrefab;
    AnimatorController* pedestrianAnimator = nullptr;

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISectorManager> sectorManager;
    Inject<IRoadManager> roadManager;
    Inject<INPCManager> npcManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IDangerAreaManager> dangerAreaManager;
    Inject<ICameraManager> cameraManager;
    Inject<ISoundManager> soundManager;
    Inject<IFakeShadowManager> fakeShadowManager;

    EntityList<PedestrianContainer> managedPedestrians;
    BySector<const RoadPoint*> walkerPoints;
    BySector<const RoadPoint*> guardPoints;
    double lastScreamTime = 0.0; // game time
};
