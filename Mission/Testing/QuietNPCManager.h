#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/NPC/INPCManager.h"

// There is nobody.
class QuietNPCManager final : public Component, public INPCManager
{
public:
    bool IsContainsParentId(int) const override { return false; }
    bool IsContainsChildId(int) const override { return false; }
    void Hit(const HitParams&) override {}
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }
    void Explode(int, int, const Vector3&, const Vector3&, float, DamageType, float, ForceMode) override {}
    void HitMelee(const HitParams&) override {}
    void AttachAerostat(int, const Vector3&) override {}
    void MoveAerostatToPoint(int, const Vector3&) override {}
    void StopFollow(int) override {}
    SceneObject* GetAttachPoint(int, Vector3&) const override { return nullptr; }
    void BlowBallon(int) override {}
    float GetBallonHeight() const override { return 0.0f; }
    void GetAlivePolicemansPositions(std::vector<Policeman>&) const override {}
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int) const override { return false; }
    EntityType GetTargetType() const override { return EntityType::NPC; }
    void Kick(int, float, float, const Vector3&, const Vector3&) override {}
    SceneObject* Drag(int, const Vector3&, float) override { return nullptr; }
    void ClearAreaFromObject(int, const Vector3&, float) override {}
    void ApplyJumperForce(int, const Vector3&) override {}
    void UpdateStatusEffect(const StatusEffectStuff&) override {}
    void RemoveStatusEffect(const StatusEffectStuff&) override {}
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return false; }
    void Grab(int, const Vector3&) override {}
    void GrabEnd(int) override {}
    SceneObject* GetTransformForGrab(int) override { return nullptr; }
    void HitByVoidZone(int, int, float, DamageType, const Vector3&) override {}
    bool ForcedRemoveObjectByID(int) override { return false; }
    int GetNpcCount() const override { return 0; }
    void CollisionEnter(int, int, const Collision&) override {}
    int MaxActiveNpc() const override { return 0; }
    void SetMaxActiveNpc(int) override {}
    bool IsMaxActiveNpcReached() const override { return false; }
    void ResetMaxActivateNpc() override {}
    int SpawnSmartNPC(std::string_view, const Vector3&, const Quaternion&) override { return 0; }
    void RemoveAllNotQuestActorNPC() override {}
    void TakeControllAboveNPC(SceneObject&, std::shared_ptr<NPCStatus>) override {}
    std::shared_ptr<NPCStatus> RemoveNPCControl(int, SceneObject*&) override { return {}; }
    void DropNPCToRagdoll(int, const Vector3&) override {}
    PhysicsMaterial* GetHighFrictionMaterial() const override { return nullptr; }
    PhysicsMaterial* GetZeroFrictionMaterial() const override { return nullptr; }
    LayerMask GetGroundLayerMask() const override { return {}; }
    void PresenterSensorBlocked(SmartNPCPresenter&, CollisionSensorType) override {}
    void AsyncGetPathToTarget(NPCController&, const Vector3&) override {}
    bool IsRagdollControllerCanStandUp(const NPCRagdollController&) const override { return false; }
    void RagdollControllerStandUp(NPCRagdollController&) override {}
    void RagdollControllerFailedWakeupAttempt(NPCRagdollController&) override {}
    void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const override { presenters.clear(); }
    void SetNPCBehaviour(int, NPCBehaviourType) override {}
    void SetNPCCurrentHP(int, float) override {}
    void SetNPCRemovableInactiveSector(int, bool) override {}
    NPCTarget GetBestTargetForNPC(int) override { return {}; }
    bool IsNPCAttacking(int, int) override { return false; }
    SceneObject* GetTargetTransform(int) const override { return nullptr; }
    bool IsNPCAllRight(int) const override { return false; }
    bool IsNPCAlive(int) const override { return false; }
    void SetMapIconForNPC(int, MapIconType) override {}
    MapIconType GetMapIconTypeForNPC(int) const override { return {}; }
    void JumpAside(int) override {}
    void PutNpcInCar(int, int) override {}
    void AbortPutInCar(int) override {}
    std::vector<int> GetNPCIDsByFraction(FractionType) const override { return {}; }
};
inline const ComponentClass<QuietNPCManager> quietNPCManager{"QuietNPCManager", Singleton};
