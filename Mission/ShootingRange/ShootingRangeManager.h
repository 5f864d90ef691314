#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Inventory/ResultingWeapon.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

#include <memory>
#include <vector>

NAMED_ENUM(OwnerWeaponType, Player = 0, Vehicle = 1, NPC = 2)

// How far a stat is improved.
struct LeveledStat
{
    std::string statName; // one of StatTypes
    int value = 0;        // the level

    void Describe(Fields& fields);
};

// Measures what weapons do, for developers. It stands before the player of a running mission, holds a weapon as far
// away from a wide target as it is told, and fires it with the same services as the game.
class ShootingRangeManager final : public Component,
                                   public IHitReceiverManager,
                                   public IExplodableManager,
                                   public IWithID
{
public:
    // Of the catalogue. Without ammunition to count, without modifications, and with the stats of leveledStats.
    void SetCurrentWeapon(const IWeapon& weapon, OwnerWeaponType owner);
    const IWeapon* GetCurrentWeapon() const { return currentWeapon; }
    const IWeapon* GetResultingWeapon() const; // as it is fired
    void SetRange(float metres) { range = metres; }

    // Until the time is over or there were so many hits, with shootCartridge as many as the clip has rounds. -1: no
    // such limit.
    void StartShoot(float shootTime, bool shootCartridge, int shootCount = -1);
    void StopShoot();
    bool IsShooting() const { return isShooting; }

    void ResetResult();
    float GetResultedDamage() const { return result.damage; } // with that of explosions
    int GetResulterShootCount() const { return result.hits; } // without them
    float GetShootTime() const;
    const std::vector<Vector3>& HitPositions() const { return result.hitPositions; }

    int ID() const override;
    bool IsContainsParentId(int id) const override { return id == ID(); }
    bool IsContainsChildId(int) const override { return false; }
    void Hit(const HitParams& hitParams) override;
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;

    void Created() override;
    void PhysicsStep() override;

    // Whatever the saved game holds. The stats of a weapon that are missing here are added with level 0.
    std::vector<LeveledStat> leveledStats;

private:
    float ValueOf(const std::string& stat);
    SceneObject& Muzzle() const;
    void PlaceWeapon();
    void ShootAsNPC();

    struct Result
    {
        float damage = 0.0f;
        int hits = 0;
        double startTime = -1.0;
        double stopTime = -1.0;
        std::vector<Vector3> hitPositions;
    } result;

    const IWeapon* currentWeapon = nullptr;
    OwnerWeaponType weaponOwnerType = OwnerWeaponType::Player;
    std::unique_ptr<ResultingWeapon> playerWeapon;
    NPCWeaponConfig npcWeapon;
    Ref<SceneObject> placedWeaponModel;
    Ref<SceneObject> defaultMuzzle; // for weapons without a model
    float range = 10.0f;            // metres
    bool isShooting = false;
    float targetShootingTime = -1.0f; // seconds; -1 for any, as the next
    int targetShootCount = -1;
};
