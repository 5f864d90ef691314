#pragma once

#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/Battlefield/IBattlefieldReact.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCCast.h"
#include "Mission/NPC/NPCMinds.h"
#include "Mission/NPC/NPCStatusEffects.h"
#include "Mission/NPC/NPCTargets.h"
#include "Mission/NPC/NPCWounds.h"
#include "Mission/Player/PlayerDeeds.h"
#include "Mission/Vehicle/JumpAside/IEvadeCarCollision.h"

class IDatabaseManager;
class IFakeShadowManager;
class IGameStatisticsManager;
class IMapManager;
class IQuestManager;
class IRuntimeGeneratorID;
class ISectorManager;
class IWaterManager;

// The people who walk, fight and fall by themselves. Here is what may happen to them; their bodies, minds, targets and
// wounds are in the parts.
class NPCManager final : public Component,
                         public INPCManager,
                         public AerostatMover,
                         public IEvadeCarCollision,
                         public IBattlefieldReact
{
public:
    void PhysicsStep() override;
    void Frame() override;
    void LateFrame() override;

    // Who there is
    int MaxActiveNpc() const override { return minds.MaxActive(); }
    void SetMaxActiveNpc(int count) override { minds.SetMaxActive(count); }
    void ResetMaxActivateNpc() override { minds.ResetMaxActive(); }
    bool IsMaxActiveNpcReached() const override { return GetNpcCount() >= minds.MaxActive(); }
    int GetNpcCount() const override { return cast.All().Size(); }
    int SpawnSmartNPC(std::string_view npcName, const Vector3& position, const Quaternion& rotation) override;
    void TakeControllAboveNPC(SceneObject& npcModel, std::shared_ptr<NPCStatus> status) override;
    std::shared_ptr<NPCStatus> RemoveNPCControl(int id, SceneObject*& npcModel) override;
    void RemoveAllNotQuestActorNPC() override;
    bool ForcedRemoveObjectByID(int id) override;

    bool IsContainsParentId(int id) const override { return Find(id); }
    bool IsContainsChildId(int) const override { return false; }
    EntityType GetTargetType() const override { return EntityType::NPC; }
    void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const override;
    std::vector<int> GetNPCIDsByFraction(FractionType fractionType) const override;

    // One of them
    void SetNPCBehaviour(int idNPC, NPCBehaviourType behaviourType) override;
    void SetNPCCurrentHP(int idNPC, float hp) override;
    void SetNPCRemovableInactiveSector(int idNPC, bool removable) override;
    void SetMapIconForNPC(int id, MapIconType iconType) override;
    MapIconType GetMapIconTypeForNPC(int id) const override;
    bool IsNPCAllRight(int id) const override;
    bool IsNPCAlive(int id) const override;

    // For their controllers
    PhysicsMaterial* GetHighFrictionMaterial() const override { return cast.GetSettings().highFrictionMaterial; }
    PhysicsMaterial* GetZeroFrictionMaterial() const override { return cast.GetSettings().zeroFrictionMaterial; }
    LayerMask GetGroundLayerMask() const override { return cast.GetSettings().groundLayerMask; }
    void PresenterSensorBlocked(SmartNPCPresenter& presenter, CollisionSensorType sensorType) override;
    void AsyncGetPathToTarget(NPCController& controller, const Vector3& targetPoint) override;
    NPCTarget GetBestTargetForNPC(int idNPC) override;
    bool IsNPCAttacking(int idNPC, int idVictim) override;
    void IDInBattlefield(int objID, int bfID, bool idIsMemberBf, const Vector3& bfCenter, float bfRadius) override;
    SceneObject* GetTargetTransform(int id) const override;

    // Hits and falls
    void Hit(const HitParams& hitParams) override;
    void HitMelee(const HitParams& hitParams) override;
    bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void DropNPCToRagdoll(int id, const Vector3& kickForce) override;
    bool IsRagdollControllerCanStandUp(const NPCRagdollController& ragdollController) const override;
    void RagdollControllerStandUp(NPCRagdollController& ragdollController) override;
    void RagdollControllerFailedWakeupAttempt(NPCRagdollController& ragdollController) override;

    // What else happens to them
    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    float GetBallonHeight() const override { return AerostatHeights::NPCHeight; }
    void Grab(int id, const Vector3& velocity) override;
    void GrabEnd(int id) override;
    SceneObject* GetTransformForGrab(int id) override;
    SceneObject* Drag(int id, const Vector3& direction, float force) override;
    void ApplyJumperForce(int id, const Vector3& force) override;
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                       const Vector3& closestPoint) override;
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return false; }
    void ClearAreaFromObject(int idObject, const Vector3& worldPos, float radius) override;
    void JumpAside(int id) override;
    void PutNpcInCar(int idNPC, int idVehicle) override;
    void AbortPutInCar(int idVehicle) override { minds.AbortPutInCar(idVehicle); }
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int id) const override;

    void Describe(Fields& fields) override;

private:
    NPCContainer* Find(int id) const { return cast.Find(id); }
    NPCContainer& HolderOf(const NPCRagdollController& ragdollController) const;
    AerostatController* BalloonOf(int id) const override;

    // Each frame and step
    void UpdateContainer(NPCContainer& container);
    void UpdateState(NPCContainer& container);
    void DrawShadowAndIcon(const NPCContainer& container);
    void RefreshTargets() { targets.Refresh(cast); }
    void DrownNext();
    void DieWithoutHit(NPCContainer& container);

    // What one thinks of somebody who nearly ran one over.
    void ChangeReaction(int id);

    NPCTargets targets;
    NPCCast cast{targets};
    NPCMinds minds{cast, targets};
    PlayerDeeds deeds;
    NPCWounds wounds{cast, minds, deeds};
    NPCStatusEffects statusEffects{minds};

    Inject<IDatabaseManager> databaseManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IMapManager> mapManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<IQuestManager> questManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISectorManager> sectorManager;
    Inject<IWaterManager> waterManager;

    SlowUpdateProc targetsUpdate{{this, &NPCManager::RefreshTargets}, 1.5f, true};
    int waterCheckIndex = 0;
};
