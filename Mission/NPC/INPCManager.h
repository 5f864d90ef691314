#pragma once

#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Engine/Data/FieldTypes.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Aerostat/IAerostatManager.h"
#include "Mission/Common/IForcedRemove.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/NPC/INPCHolder.h"
#include "Mission/NPC/NPCTarget.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/DynamicObject/IDynamicObjectHolder.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

#include <map>
#include <memory>
#include <string_view>
#include <vector>

class IBaseNPCPresenter;
class NPCController;
class NPCRagdollController;
class NPCStatus;
class PhysicsMaterial;
class SmartNPCPresenter;
enum class MapIconType;

// Characters that walk, fight and fall. They go from one owner to the next as a model and a record; the ID stays.
// Unknown IDs are ignored, or answered with nothing.
class INPCManager : public virtual ICollisionEnterManager,
                    public virtual IHitReceiverManager,
                    public virtual IExplodableManager,
                    public virtual IMeleeHitReceiverManager,
                    public virtual IAerostatAttacherManager,
                    public virtual IAerostatMover,
                    public virtual IPolicemanHolder,
                    public virtual IKickableManager,
                    public virtual IRopeDraggableManager,
                    public virtual IDynamicObjectHolder,
                    public virtual IJumperReactableManager,
                    public virtual IStatusEffectReceiverManager,
                    public virtual ITelekinesisReactable,
                    public virtual IVoidZoneReactable,
                    public virtual IForcedRemove,
                    public virtual INPCHolder
{
public:
    // So many act; the rest stand and wait.
    virtual int MaxActiveNpc() const = 0;
    virtual void SetMaxActiveNpc(int count) = 0;
    virtual bool IsMaxActiveNpcReached() const = 0;
    virtual void ResetMaxActivateNpc() = 0;

    // Returns the ID.
    virtual int SpawnSmartNPC(std::string_view npcName, const Vector3& position, const Quaternion& rotation) = 0;
    virtual void RemoveAllNotQuestActorNPC() = 0;

    virtual void TakeControllAboveNPC(SceneObject& npcModel, std::shared_ptr<NPCStatus> status) = 0;

    // None, and no model, when it is not held.
    virtual std::shared_ptr<NPCStatus> RemoveNPCControl(int id, SceneObject*& npcModel) = 0;

    virtual void DropNPCToRagdoll(int id, const Vector3& kickForce) = 0;

    // What the bodies stand on.
    virtual PhysicsMaterial* GetHighFrictionMaterial() const = 0;
    virtual PhysicsMaterial* GetZeroFrictionMaterial() const = 0;
    virtual LayerMask GetGroundLayerMask() const = 0;

    // Told by the presenter.
    virtual void PresenterSensorBlocked(SmartNPCPresenter& presenter, CollisionSensorType sensorType) = 0;

    // The controller gets the path some frames later.
    virtual void AsyncGetPathToTarget(NPCController& controller, const Vector3& targetPoint) = 0;

    // Asked and told by what lets a body stand up.
    virtual bool IsRagdollControllerCanStandUp(const NPCRagdollController& ragdollController) const = 0;
    virtual void RagdollControllerStandUp(NPCRagdollController& ragdollController) = 0;
    virtual void RagdollControllerFailedWakeupAttempt(NPCRagdollController& ragdollController) = 0;

    // Of the living. Replaces what is in the map.
    virtual void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const = 0;

    virtual void SetNPCBehaviour(int idNPC, NPCBehaviourType behaviourType) = 0;
    virtual void SetNPCCurrentHP(int idNPC, float hp) = 0;

    // Whether the NPC may go when its sector is no longer active.
    virtual void SetNPCRemovableInactiveSector(int idNPC, bool removable) = 0;

    virtual NPCTarget GetBestTargetForNPC(int idNPC) = 0;
    SceneObject* GetBestTargetTransformForNPC(int idNPC) { return GetBestTargetForNPC(idNPC).transform.Get(); }
    SceneObject* GetBestTargetTransformForNPC(int idNPC, Vector3& shootOffset)
    {
        const NPCTarget target = GetBestTargetForNPC(idNPC);
        shootOffset = target.shootOffset;
        return target.transform.Get();
    }

    // Whether it is alive and after somebody, such as the player. Whoever runs away or only stands there isn't, though
    // he minds him most.
    virtual bool IsNPCAttacking(int idNPC, int idVictim) = 0;

    // Where others aim at it.
    virtual SceneObject* GetTargetTransform(int id) const = 0;

    // Alive and on its feet.
    virtual bool IsNPCAllRight(int id) const = 0;
    virtual bool IsNPCAlive(int id) const = 0;

    virtual void SetMapIconForNPC(int id, MapIconType iconType) = 0;
    virtual MapIconType GetMapIconTypeForNPC(int id) const = 0;

    virtual void JumpAside(int id) = 0;

    // Walks to a parked car and drives off.
    virtual void PutNpcInCar(int idNPC, int idVehicle) = 0;
    virtual void AbortPutInCar(int idVehicle) = 0;

    virtual std::vector<int> GetNPCIDsByFraction(FractionType fractionType) const = 0;
};
