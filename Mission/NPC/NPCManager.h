#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Battlefield/IBattlefieldReact.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCContainer.h"
#include "Mission/NPC/NPCPaths.h"
#include "Mission/NPC/NPCTargets.h"
#include "Mission/Player/PlayerDeeds.h"
#include "Mission/Vehicle/JumpAside/IEvadeCarCollision.h"

class AnimatorController;
class BinderoContext;
class DummyNPCPresenter;
class ICurrentActorProcessor;
class IDatabaseManager;
class IFactManager;
class IFakeShadowManager;
class IFractionManager;
class IGameplayTrackingManager;
class IGameStatisticsManager;
class IMapManager;
class IPedestrianManager;
class IPickupManager;
class IPlayerManager;
class IPoliceManager;
class IPoolManager;
class IQuestManager;
class IRuntimeGeneratorID;
class ISectorManager;
class ISoundManager;
class IStatusEffectManager;
class ITrafficManager;
class IVFXManager;
class IWaterManager;
class RagdollNPCPresenter;
struct HitNPCContainer;

class NPCManager final : public Component,
                         public INPCManager,
                         public AerostatMover,
                         public IPostResolved,
                         public IEvadeCarCollision,
                         public IBattlefieldReact
{
public:
    struct NPCWaitingAnimators
    {
        NPCWaitingType type = NPCWaitingType::FightIdle;
        AnimatorController* animator = nullptr;

        void Describe(Fields& fields);
    };

    // What designers set
    struct Settings
    {
        Ref<DummyNPCPresenter> dummyPresenterPrefab;
        Ref<SmartNPCPresenter> smartPresenterPrefab;
        Ref<RagdollNPCPresenter> ragdollNPCPresenter;
        AnimatorController* defaultSmartAnimatorController = nullptr;
        AnimatorController* goToCarSmartAnimatorController = nullptr;
        std::vector<NPCBehaviour> behaviours;
        std::vector<NPCWaitingAnimators> waitingAnimators;
        PhysicsMaterial* highFrictionMaterial = nullptr;
        PhysicsMaterial* zeroFrictionMaterial = nullptr;
        LayerMask groundLayerMask;
        LayerMask ragdollWakeUpGroundLayerMask;
    };

    void PostResolved() override;
    void PhysicsStep() override;
    void Frame() override;
    void LateFrame() override;

    // Who there is
    int MaxActiveNpc() const override { return maxActiveNpc; }
    void SetMaxActiveNpc(int count) override { maxActiveNpc = count; }
    void ResetMaxActivateNpc() override;
    bool IsMaxActiveNpcReached() const override { return GetNpcCount() >= maxActiveNpc; }
    int GetNpcCount() const override { return static_cast<int>(containers.size()); }
    int SpawnSmartNPC(std::string_view npcName, const Vector3& position, const Quaternion& rotation) override;
    void TakeControllAboveNPC(SceneObject& npcModel, std::shared_ptr<NPCStatus> status) override;
    std::shared_ptr<NPCStatus> RemoveNPCControl(int id, SceneObject*& npcModel) override;
    void RemoveAllNotQuestActorNPC() override;
    bool ForcedRemoveObjectByID(int id) override;

    bool IsContainsParentId(int id) const override { return containersById.Contains(id); }
    bool GetChildrensIds(int id, std::vector<int>& ids) const override;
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
    PhysicsMaterial* GetHighFrictionMaterial() const override { return settings.highFrictionMaterial; }
    PhysicsMaterial* GetZeroFrictionMaterial() const override { return settings.zeroFrictionMaterial; }
    LayerMask GetGroundLayerMask() const override { return settings.groundLayerMask; }
    void PresenterSensorBlocked(SmartNPCPresenter& presenter, CollisionSensorType sensorType) override;
    void AsyncGetPathToTarget(NPCController& controller, const Vector3& targetPoint) override;
    NPCTarget GetBestTargetForNPC(int idNPC) override;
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
    void AbortPutInCar(int idVehicle) override;
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int id) const override;

    void Describe(Fields& fields) override;

    // Fails when designers made no such behaviour.
    void SetBehaviourToController(NPCContainer& container, NPCBehaviourType type);

    // After an effect that made the character behave in another way. Nothing for those who lie.
    void ReturnToUsualBehaviour(NPCContainer& container);

private:
    NPCContainer* Find(int id) const;
    std::vector<NPCWeaponConfig> MakeWeapons(const NPCInfo& info) const;
    void RemoveNPC(NPCContainer& container);
    void CleanUpContainer(NPCContainer& container);

    // Calls visit(container) for everybody, last to first; those that go meanwhile are left out.
    template <class Visit>
    void ForEach(Visit&& visit);

    // Each frame and step
    void UpdateContainer(NPCContainer& container);
    void UpdateState(NPCContainer& container);
    void DrawShadowAndIcon(const NPCContainer& container);
    void ProceedTaunt(const NPCContainer& container);
    bool ReturnCrazyNpcToPedestrian(NPCContainer& container);
    bool IsOffDuty(const NPCContainer& container);
    void ProcessNPCStates();
    void ActivateByPlace(NPCContainer& container, int place);
    bool PutWaitingOnGround(NPCContainer& container);
    void RefreshNPCTargetsList();
    void ProcessEquilibrium();
    void ProcessWater();

    // States
    void ChangeNPCState(NPCContainer& container, NPCState newState);
    void LeaveState(NPCContainer& container);
    void EnterState(NPCContainer& container, NPCState newState);
    void EnterRagdoll(NPCContainer& container);
    bool SetNPCNewPresenter(NPCContainer& container, const NPCPresenter& newPresenter);
    void DressPresenter(NPCContainer& container, NPCState newState);
    const AnimatorController& SmartAnimator(const NPCContainer& container) const;
    AnimatorController& GetWaitingAnimation(NPCWaitingType waitingType) const;
    void FillAerostat(NPCContainer& container);
    void RemoveAerostat(NPCContainer& container);
    AerostatController* BalloonOf(int id) const override;
    void AddUnconscious(NPCContainer& container);
    void RemoveUnconscious(NPCContainer& container);

    // Knocks down with the pose of this moment. Frozen ones break instead: then it answers false.
    bool KnockDown(NPCContainer& container);

    // The same, but those who lie already stay whole.
    bool KeepDown(NPCContainer& container);
    bool ShatterFrozen(NPCContainer& container);
    void LoseBalance(NPCContainer& container, float equilibriumDamage);
    void KickRagdoll(NPCContainer& container);
    NPCContainer& HolderOf(const NPCRagdollController& ragdollController) const;
    void NPCDie(NPCContainer& container);
    void DropPickupOnDie(const NPCContainer& container);
    void CryOut(const NPCContainer& container);
    HitNPCContainer TakeDamage(NPCContainer& container, const HitParams& hitParams);
    void EmitHitParticle(const HitParams& hitParams);
    void EmitMeleeHitParticle(const NPCContainer& container, const HitParams& hitParams);
    void EmitEffect(std::string_view type, const Vector3& position, const Vector3& direction);
    void ChangeReaction(int id);

    void GetIntoCar(NPCContainer& container);
    void AbortPutInCar(NPCContainer& container);

    Settings settings;

    Inject<BinderoContext> context;
    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IMapManager> mapManager;
    Inject<ISectorManager> sectorManager;
    Inject<IPoliceManager> policeManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IWaterManager> waterManager;
    Inject<IPickupManager> pickupManager;
    Inject<IQuestManager> questManager;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IFractionManager> fractionManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IFactManager> factManager;
    Inject<IFakeShadowManager> fakeShadowManager;
    Inject<ITrafficManager> trafficManager;
    Inject<IAerostatManager> aerostatManager;
    PlayerDeeds deeds;

    std::vector<std::unique_ptr<NPCContainer>> containers;
    EntityMap<NPCContainer*> containersById;
    std::vector<std::unique_ptr<NPCContainer>> removedContainers; // freed when nobody can hold them any more
    std::vector<NPCContainer*> visited;                           // a buffer of ForEach
    SceneObject* newModel = nullptr;                              // of the character that is being taken over

    int maxActiveNpc = 0;
    std::optional<NPCTargets> targets;
    NPCPaths paths;
    SlowUpdateProc npcStatesSlowUpdate{{this, &NPCManager::ProcessNPCStates}, 1.0f, true};
    SlowUpdateProc refreshTargetsSlowUpdate{{this, &NPCManager::RefreshNPCTargetsList}, 1.5f, true};
    SlowUpdateProc equilibriumRegenerationUpdate{{this, &NPCManager::ProcessEquilibrium}, 1.0f, true};
    size_t waterCheckIndex = 0;
    double lastTauntTime = 0.0;
    std::vector<BattlefieldMemberInfo> battlefieldMemberInfos; // a buffer
    std::vector<std::string> npcStatuses;                      // a buffer
    SimpleDirectedVFXParameters hitEffectParameters;           // the same
};
