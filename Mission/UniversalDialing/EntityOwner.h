#pragma once

#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Battlefield/IBattlefieldReact.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/DynamicObject/IDynamicObjectHolder.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"
#include "Mission/Vehicle/JumpAside/IEvadeCarCollision.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

// Base of those who own entities: people, cars, props, bosses. It takes every call that the dialer knows, and nothing
// happens. So one says which entities one has, and overrides what they do feel:
//
//     class DogManager final : public Component, public EntityOwner
//     {
//     public:
//         bool IsContainsParentId(int id) const override { return dogs.Find(id); }
//         EntityType GetTargetType() const override { return EntityType::NPC; }
//         void Hit(const HitParams& hitParams) override;      // of blades, fists and zones too
//
// An interface that has some of these calls as well is derived from it virtually, and needs no more words.
// Whoever gives his entities away as soon as something happens to them starts from SimpleEntityOwner.
class EntityOwner : public virtual IHitReceiverManager,
                    public virtual IMeleeHitReceiverManager,
                    public virtual IVoidZoneReactable,
                    public virtual IExplodableManager,
                    public virtual ICollisionEnterManager,
                    public virtual IKickableManager,
                    public virtual IRopeDraggableManager,
                    public virtual ITelekinesisReactable,
                    public virtual IJumperReactableManager,
                    public virtual IAerostatAttacherManager,
                    public virtual IStatusEffectReceiverManager,
                    public virtual IEvadeCarCollision,
                    public virtual IBattlefieldReact,
                    public virtual IDynamicObjectHolder
{
public:
    bool IsContainsChildId(int) const override { return false; }

    void Hit(const HitParams&) override {}
    void HitMelee(const HitParams& hitParams) override { Hit(hitParams); }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                       const Vector3& closestPoint) override
    {
        Hit(VoidZoneHit(targetID, zoneOwnerID, damage, damageType, closestPoint));
    }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }
    void Explode(int, int, const Vector3&, const Vector3&, float, DamageType, float, ForceMode) override {}
    void CollisionEnter(int, int, const Collision&) override {}

    void Kick(int, float, float, const Vector3&, const Vector3&) override {}
    SceneObject* Drag(int, const Vector3&, float) override { return nullptr; }
    void Grab(int, const Vector3&) override {}
    void GrabEnd(int) override {}
    SceneObject* GetTransformForGrab(int) override { return nullptr; }
    void ApplyJumperForce(int, const Vector3&) override {}
    void AttachAerostat(int, const Vector3&) override {}

    void UpdateStatusEffect(const StatusEffectStuff&) override {}
    void RemoveStatusEffect(const StatusEffectStuff&) override {}
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return true; }

    void JumpAside(int) override {}
    void IDInBattlefield(int, int, bool, const Vector3&, float) override {}
    void ClearAreaFromObject(int, const Vector3&, float) override {}
};
