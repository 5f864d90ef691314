#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/UniversalDialing/EntityOwner.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

// Base of those who own many entities of a simple kind, such as the cars of the traffic or the crowd. What happens to
// one is too much for them: they hand it over to an owner who simulates it fully, under the same ID, and there it
// happens. One says how an entity changes hands; hits, blasts, kicks, pulls, throws and balloons then follow:
//
//     void DogManager::HandOver(int id)
//     {
//         wolfManager->Take(dogs.GiveAway(id));
//     }
//
// To keep some of it, override that call, and come back here for the entities that shall still go:
//
//     void DogManager::Kick(int id, ...)
//     {
//         if (IsAsleep(id))
//             return Wake(id);
//         SimpleEntityOwner::Kick(id, ...);
//     }
//
// Contacts, cars to dodge, battlefields and status effects stay quiet, since many of them don't matter. For those that
// do: `PassOn<IEvadeCarCollision>(id).JumpAside(id)`.
class SimpleEntityOwner : public EntityOwner
{
public:
    void Hit(const HitParams& hitParams) override { PassOn<IHitReceiverManager>(hitParams.ownerId).Hit(hitParams); }
    void HitMelee(const HitParams& hitParams) override
    {
        PassOn<IMeleeHitReceiverManager>(hitParams.ownerId).HitMelee(hitParams);
    }
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode forceMode) override
    {
        PassOn<IExplodableManager>(id).Explode(id, initiatorID, closestPoint, explosionDirection, damage, damageType,
                                               force, forceMode);
    }
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override
    {
        PassOn<IKickableManager>(id).Kick(id, damage, force, kickPos, kickDir);
    }
    SceneObject* Drag(int id, const Vector3& direction, float force) override
    {
        return PassOn<IRopeDraggableManager>(id).Drag(id, direction, force);
    }
    void Grab(int id, const Vector3& velocity) override { PassOn<ITelekinesisReactable>(id).Grab(id, velocity); }
    void ApplyJumperForce(int id, const Vector3& force) override
    {
        PassOn<IJumperReactableManager>(id).ApplyJumperForce(id, force);
    }
    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override
    {
        PassOn<IAerostatAttacherManager>(targetID).AttachAerostat(targetID, worldAttachPoint);
    }

protected:
    // Gives one of our entities to its next owner.
    virtual void HandOver(int id) = 0;

    // Hands the entity over and finds who has it now, to repeat the call there:
    // `PassOn<IKickableManager>(id).Kick(id, ...)`. When it isn't ours, or nobody took it, nothing happens.
    template <class T>
    T& PassOn(int id)
    {
        if (!IsContainsParentId(id))
            return IUniversalDialer::Nobody<T>();
        HandOver(id);
        return IsContainsParentId(id) ? IUniversalDialer::Nobody<T>() : universalDialer->Dial<T>(id);
    }

    Inject<IUniversalDialer> universalDialer;
};
