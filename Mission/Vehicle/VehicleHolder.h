#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Player/PlayerDeeds.h"
#include "Mission/RuntimeID/EntityList.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"

#include <ranges>

class IDestroyedVehiclesManager;
class IPlayerManager;
class IPoolManager;
class ISoundManager;

// A vehicle in the care of a VehicleHolder.
struct HeldVehicle
{
    virtual ~HeldVehicle() = default;

    int ID() const { return status->vehicleID; }

    std::shared_ptr<VehicleStatus> status;
    IPhysicsVehiclePresenter* view = nullptr;
    ParentedVFXParameters damageEffect;
    bool isRemoved = false; // gone, though somebody up the call stack still holds it
};

// What owners of live vehicles have in common: damage, pushes and questions. Whose passengers count says so himself.
class VehicleHolder : public Component,
                      public virtual IVehicleManager,
                      public virtual IKickableManager,
                      public virtual IRopeDraggableManager
{
public:
    VehicleHolder();
    ~VehicleHolder() override;

    std::shared_ptr<VehicleStatus> RemoveVehicleControl(int id) override;

    bool IsContainsParentId(int id) const override { return FindVehicle(id); }
    bool IsContainsChildId(int) const override { return false; }
    bool GetDistance(int id, const Vector3& position, float& distance) const override;
    bool GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const override;
    bool IsPlayerCanGetInVehicle(int id) const override;
    EntityType GetTargetType() const override { return EntityType::Vehicle; }
    int GetNpcCount() const override { return 0; }

    void Hit(const HitParams& hitParams) override;
    void HitMelee(const HitParams& hitParams) override { Hit(hitParams); }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                       const Vector3& closestPoint) override;
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }

    // Fails when the vehicle isn't held.
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode forceMode) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    SceneObject* Drag(int id, const Vector3& direction, float force) override;

    void ClearAreaFromObject(int id, const Vector3& position, float radius) override;
    bool ForcedRemoveObjectByID(int id) override { return RemoveVehicleControl(id) != nullptr; }

protected:
    // None when it isn't held.
    HeldVehicle* FindVehicle(int id) const { return vehicles.Find(id); }

    // The name of such a vehicle in messages.
    virtual const char* KindName() const = 0;

    virtual void Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction) = 0;

    // Told before somebody else gets the wreck.
    virtual void BeforeWreck(HeldVehicle&) {}

    // Told before the body goes.
    virtual void BeforeRemoval(HeldVehicle&) {}

    // The player has destroyed one.
    virtual void Reward() {}

    // Whether that was too much for it.
    bool Damage(HeldVehicle& vehicle, float damage);
    void ShowDamage(HeldVehicle& vehicle);

    // As what the owner made them.
    template <class Vehicle>
    auto VehiclesAs() const
    {
        return vehicles |
               std::views::transform([](HeldVehicle& vehicle) -> Vehicle& { return static_cast<Vehicle&>(vehicle); });
    }

    EntityList<HeldVehicle> vehicles;

    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;

    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    PlayerDeeds deeds;

private:
    void Destroy(HeldVehicle& vehicle, int attackerID);

    SimpleDirectedVFXParameters sparks{"Hit/Sparks"};
};
