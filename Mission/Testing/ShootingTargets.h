#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/UniversalDialer.h"

#include <functional>
#include <map>
#include <vector>

class ShootingTarget final : public Component, public IWithID
{
public:
    int ID() const override { return id; }

    int id = 0;
};
inline const ComponentClass<ShootingTarget> shootingTargetClass{"ShootingTarget"};

// Owns entities for a test, and remembers what happens to them.
class ShootingTargets final : public Component,
                              public IHitReceiverManager,
                              public IExplodableManager,
                              public ITelekinesisReactable
{
public:
    struct Blast
    {
        int id;
        float damage;
        float force;
    };

    // From now on calls for its entities reach it.
    static ShootingTargets& Make(IUniversalDialer& dialer)
    {
        auto& targets = SceneObject::Create("Targets").Add<ShootingTargets>();
        dynamic_cast<UniversalDialer&>(dialer).Add(targets);
        return targets;
    }

    // A box with an ID, standing there.
    SceneObject& Add(int id, const Vector3& position, const Vector3& size = Vector3::One)
    {
        SceneObject& object = SceneObject::Create("Target");
        object.SetPosition(position);
        object.Add<ShootingTarget>().id = id;
        object.Add<BoxCollider>().SetSize(size);
        targets[id] = &object;
        return object;
    }

    bool IsContainsParentId(int id) const override { return targets.contains(id); }
    bool IsContainsChildId(int) const override { return false; }

    void Hit(const HitParams& hitParams) override { hits.push_back(hitParams); }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }
    void Explode(int id, int, const Vector3&, const Vector3&, float damage, DamageType, float force, ForceMode) override
    {
        blasts.push_back({id, damage, force});
        if (onExplode)
            onExplode(id);
    }
    void Grab(int, const Vector3& velocity) override { grabs.push_back(velocity); }
    void GrabEnd(int) override { ++grabEnds; }
    SceneObject* GetTransformForGrab(int id) override { return targets[id]; }

    std::map<int, SceneObject*> targets;
    std::vector<HitParams> hits;
    std::vector<Blast> blasts;
    std::vector<Vector3> grabs;
    int grabEnds = 0;
    std::function<void(int)> onExplode;
};
inline const ComponentClass<ShootingTargets> shootingTargetsClass{"ShootingTargets"};
