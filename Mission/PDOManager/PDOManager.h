#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Time/DateTime.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/Aerostat/AerostatMover.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/PDOManager/IPDOReceiver.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"
#include "Mission/RuntimeID/EntityMap.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/UniversalDialing/EntityOwner.h"

class IGameplayTrackingManager;
class IGameStatisticsManager;
class IPlayerManager;
class IPreferenceManager;
class IRuntimeGeneratorID;
class ITimeManager;
enum class GameStatisticsType;

// Switches the props of the location on and off with their sectors, and passes on to them what happens to them. One
// that moves stays until it has left the active sectors; then it stands in its place again when somebody comes back
// there.
class PDOManager final : public Component,
                         public IPDOManager,
                         public IPDOReceiver,
                         public IPostResolved,
                         public EntityOwner,
                         public AerostatMover
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, ISectorManager>;

    void AddProp(PseudoDynamicObject& prop) override;

    bool IsContainsParentId(int id) const override { return objectsById.Contains(id); }
    EntityType GetTargetType() const override { return EntityType::PDO; }

    void Hit(const HitParams& hitParams) override;
    void HitMelee(const HitParams& hitParams) override;
    void HitByVoidZone(int, int, float, DamageType, const Vector3&) override {}
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    SceneObject* Drag(int id, const Vector3& direction, float force) override;
    void Grab(int id, const Vector3& velocity) override;
    void GrabEnd(int id) override;
    SceneObject* GetTransformForGrab(int id) override;
    void ClearAreaFromObject(int idObject, const Vector3& worldPos, float radius) override;
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return false; }

    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    float GetBallonHeight() const override { return AerostatHeights::PDOHeight; }

    void OnTogglePDO(PseudoDynamicObject& prop, bool status) override;
    void OnPDOBecomeDynamic(PseudoDynamicObject& prop) override;
    void OnPDOLooted(const PseudoDynamicObject& prop) override;
    double SecondsSinceLooted(const PseudoDynamicObject& prop) const override;

    void PostResolved() override;
    void PhysicsStep() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    struct Balloon
    {
        int propId = -1;
        std::unique_ptr<AerostatController> controller;
    };

    void OnSceneLoad(const SceneEventParametrs& event);
    void DrawTogether();
    static void DrawFromAfar(const MeshRenderer& look, SceneObject& tall, SceneObject*& sector);
    void ShowSectors(const SectorEventParametrs& event) { SetActiveStatus(event.sectors, true); }
    void HideSectors(const SectorEventParametrs& event) { SetActiveStatus(event.sectors, false); }
    void SetActiveStatus(std::span<const int> sectors, bool status);
    void CheckDynamicPDO();

    // None for an unknown ID, and for a prop that is switched off.
    PseudoDynamicObject* Find(int id) const;

    // The same, with a body.
    PseudoDynamicObject* Disturb(int id) const;

    AerostatController* BalloonOf(int id) const override;
    std::string PlaceOf(const PseudoDynamicObject& prop) const;
    void Count(const PseudoDynamicObject& prop, GameStatisticsType pillars, GameStatisticsType trashCans,
               GameStatisticsType fences) const;

    Ref<SceneObject> subRendererTemplate; // set by designers

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IUniversalDialer> universalDialer;
    Inject<IPoolManager> poolManager;
    Inject<IAerostatManager> aerostatManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IExplosionManager> explosionManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPickupManager> pickupManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;

    EntityMap<Ref<PseudoDynamicObject>> objectsById;
    BySector<Ref<PseudoDynamicObject>> objectsBySectors; // by where they were placed
    BySector<Ref<SceneObject>> tallLooks;                // what is seen of those that are switched off
    std::vector<Ref<PseudoDynamicObject>> dynamicPDOs;   // in the order in which they were disturbed
    std::vector<Balloon> balloons;
    std::map<std::string, DateTime> lootTimes; // by place
    Ref<Component> lastHelper;                 // of the location whose props are here

    SlowUpdateProc checkDynamicPDOProc{{this, &PDOManager::CheckDynamicPDO}, 0.1f, true};
    size_t checkedDynamicPDOIndex = 0;
};
