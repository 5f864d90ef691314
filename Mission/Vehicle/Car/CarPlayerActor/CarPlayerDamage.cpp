#include "Mission/Vehicle/Car/CarPlayerActor/CarPlayerActor.h"

#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"

// What happens to the car that the player drives, and to the player in it.

constexpr float CarDamageMinSpeedForDamage = 2.0f; // metres a second; each of them costs a point

// Hits

void CarPlayerActor::Hit(const HitParams& hitParams)
{
    if (!IsContainsParentId(hitParams.ownerId))
        return;
    Vector3 point;
    if (IsDriverHit(hitParams, point))
    {
        HitDriver(hitParams, point);
        // On a bicycle both are hurt.
        if (!HasVehicle() || Info().prototype != VehiclePrototype::Bicycle)
            return;
    }
    if (trip.hp <= 0.0f)
        return;
    ShowSparks(hitParams);
    DamageVehicle(hitParams.damage, true);
}

bool CarPlayerActor::IsDriverHit(const HitParams& hit, Vector3& point) const
{
    const bool isLucky = Info().damagePlayerByProbability && Random::Range(0.0f, 1.0f) <= damageProbability;
    const VehicleSit& seat = vehicle.body->GetSeats().front();
    if (Info().prototype == VehiclePrototype::Bicycle)
    {
        point = seat.damageCheckSitPosition->Position();
        return !isLucky;
    }
    return hit.damageType != DamageType::Simple && hit.damageType != DamageType::Collision &&
           ShootUtils::CheckBodyAtPositionHitted(hit.hitPos, hit.hitDir, *seat.damageCheckSitPosition,
                                                 seat.damageCheckCylinderRadius, seat.damageCheckCylinderHeight,
                                                 point) &&
           !isLucky;
}

void CarPlayerActor::HitDriver(const HitParams& hit, const Vector3& point)
{
    playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                        .otherId = hit.otherId,
                        .damage = hit.damage,
                        .damageType = hit.damageType,
                        .hitPos = point,
                        .hitDir = hit.hitDir});
}

void CarPlayerActor::Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection,
                             float damage, DamageType damageType, float force, ForceMode applyForceMode)
{
    Hit({.ownerId = id,
         .otherId = initiatorID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = GetPlayerPosition(),
         .hitDir = explosionDirection});
    if (IsContainsParentId(id))
        vehicle.body->GetRigidBody().AddForceAt(explosionDirection * force * Info().explosionForceMultiplier,
                                                closestPoint, applyForceMode);
}

void CarPlayerActor::DamageVehicle(float damage, bool dontDie)
{
    DrivingActor::DamageVehicle(damage, dontDie);
    if (HasVehicle() && run.mustFallOut)
        FallOut();
}

// Crashes

void CarPlayerActor::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (!IsContainsParentId(ownerID) || collision.contacts.empty())
        return;
    crashEffects.Show(otherID, collision, *vfxManager, *soundManager);
    Rigidbody& body = vehicle.body->GetRigidBody();
    if (propManager->IsContainsParentId(otherID))
        body.SetAngularVelocity({}); // small things don't spin the car

    ReportRamming(otherID);

    run.mustFallOut = VehicleUtils::NeedDropToRagdoll(collision, Info(), *vehicle.body);
    if (run.mustFallOut)
    {
        DetachPlayer();
        body.SetVelocity(-collision.relativeVelocity);
        run.fallVelocity = body.Velocity();
    }
    const float speed = ImpactSpeed(collision);
    if (speed > CarDamageMinSpeedForDamage)
        DamageVehicle(speed, true);
    else if (run.mustFallOut)
        FallOut();
}

// Death

void CarPlayerActor::PlayerDie()
{
    DrivingActor::PlayerDie();
    if (HasVehicle())
        vehicle.body->GetSeats().front().Open(true);
    vehicleIkController.StopIkControl(0.0f);
}

void CarPlayerActor::FallOut()
{
    run.mustFallOut = false;
    Leave(*ragdollPlayerActor, static_cast<IPlayerActor*>(defaultPlayerActor), run.fallVelocity);
}
