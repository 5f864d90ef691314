#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Objects/Component.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerTeleportEventReceiver.h"
#include "Mission/RuntimeID/EntityMap.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

class ICameraManager;
class IDefaultUIController;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class IPoolManager;
class IQuestManager;
class IRuntimeGeneratorID;
class ISoundManager;
class IVFXManager;
class LineRenderer;

// Knows all balloons by their own IDs and by what hangs on them, and holds the player's rope, by which one tows them.
class AerostatManager final : public Component,
                              public IAerostatManager,
                              public IHitReceiverManager,
                              public IRopeDraggableManager,
                              public IPlayerTeleportEventReceiver,
                              public IPostResolved
{
public:
    using PostResolveDependency = Types<IInputManager, IPlayerManager>;

    void PostResolved() override;
    void Frame() override;
    void PhysicsStep() override;
    void LateFrame() override;

    Ballon& RegisterAerostat(int attachedToId, IAerostatMover& mover) override;
    void RemoveBallon(Ballon& ballon) override;
    void ForceBlow(int attachedObjectId) override;
    void BreakBind() override;

    bool IsContainsParentId(int id) const override { return attachedByBallon.Contains(id); }
    bool IsContainsChildId(int) const override { return false; }

    // Both burst it.
    void Hit(const HitParams& hitParams) override;
    SceneObject* Drag(int id, const Vector3& direction, float force) override;

    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }
    EntityType GetTargetType() const override { return EntityType::PDO; }
    void OnPlayerTeleport(const Vector3&) override { BreakBind(); }

    void Describe(Fields& fields) override;

private:
    struct AerostatStatus
    {
        int id = 0; // the balloon's
        Ref<IAerostatMover> mover;
        Ref<Ballon> ballon;
    };

    void OnBindInput(float value);
    void OnUnbindInput(float value);
    void OnPlayerDie(const PlayerEventParametrs&) { BreakBind(); }

    // What the player could tie the rope to, and whether it is near enough.
    bool FindCandidate();
    void Bind(int attachedId, bool withEffects);
    bool IsBound() const { return boundId != -1; }
    Vector3 MuzzlePosition() const;
    void ReturnBallon(Ballon& ballon);

    // Set by designers
    Ref<SceneObject> ballonPrefab;
    float bindDistance = 1.0f;       // metres; a nearer balloon isn't towed
    float bindBreakDistance = 10.0f; // metres; further away the rope breaks after a while

    Inject<IPoolManager> poolManager;
    Inject<IPlayerManager> playerManager;
    Inject<IInputManager> inputManager;
    Inject<ICameraManager> cameraManager;
    Inject<IDefaultUIController> uiController;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<IQuestManager> questManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    EntityMap<AerostatStatus> aerostatsByAttached;
    EntityMap<int> attachedByBallon;

    // The rope; -1 for none
    int boundId = -1;
    int toBindId = -1;
    Ref<SceneObject> boundObject;
    Vector3 boundLocalPoint;
    float bindBreakTimer = 0.0f; // seconds that the player has been too far away
    Ref<LineRenderer> rope;
    SimpleDirectedVFXParameters ropeBreak{"Other/RopeBreak"};
};
