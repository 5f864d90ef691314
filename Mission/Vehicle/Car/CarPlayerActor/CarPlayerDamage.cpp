#include "Mission/Vehicle/Car/CarPlayerActor/CarPlayerActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"

// What happens to the car that the player drives, and to the player in it.

constexpr float MinSpeedForDamage = 2.0f; // metres a second; each of them costs a point
constexpr double CollisionCooldown = 2.0; // seconds between two reports to the police
constexpr int dieHash = AnimatorHash(VehicleAnimatorNames::PlayerDieAnimationStateName);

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
        if (!HasCar() || Info().prototype != VehiclePrototype::Bicycle)
            return;
    }
    if (run.carHP <= 0.0f)
        return;
    if (hitParams.damageType == DamageType::Bullet)
    {
        sparks.Set(hitParams.hitPos, -hitParams.hitDir);
        vfxManager->EmitEffect(sparks);
    }
    DamageCar(hitParams.damage, true);
}

bool CarPlayerActor::IsDriverHit(const HitParams& hit, Vector3& point) const
{
    const bool isLucky = Info().damagePlayerByProbability && Random::Range(0.0f, 1.0f) <= damageProbability;
    const VehicleSit& seat = car.body->GetSeats().front();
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
        car.body->GetRigidBody().AddForceAt(explosionDirection * force * Info().explosionForceMultiplier, closestPoint,
                                            applyForceMode);
}

void CarPlayerActor::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                                   const Vector3& closestPoint)
{
    Hit({.ownerId = targetID,
         .otherId = zoneOwnerID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = closestPoint,
         .hitDir = Vector3::Up});
}

void CarPlayerActor::ApplyJumperForce(int id, const Vector3& force)
{
    if (IsContainsParentId(id))
        car.body->GetRigidBody().AddForce(force, ForceMode::VelocityChange);
}

// Damage of the car

void CarPlayerActor::DamageCar(float damage, bool dontDie)
{
    if (!HasCar())
        return;
    if (!dontDieManager->IsGodMode() && !Info().invulnerable)
    {
        const bool isDeadly = run.carHP <= damage;
        const auto decline = [this, damage, id = car.status->vehicleID]
        {
            if (IsContainsParentId(id))
                DamageCar(damage, false);
        };
        const bool isOffered = dontDie && isDeadly && dontDieManager->TrySaveVehicle(decline);
        if (!isOffered)
        {
            run.carHP -= damage;
            ReportHealth();
        }
        if (run.carHP <= 0.0f && !car.status->isDead)
            return DestroyCar();
    }
    if (std::exchange(run.mustFallOut, false))
        FallOut(run.fallVelocity);
}

void CarPlayerActor::ReportHealth()
{
    const auto defaultHealth = static_cast<float>(Info().defaultHealth);
    if (run.carMaxHP > 0.0f)
        car.status->currentHealth = run.carHP / run.carMaxHP * defaultHealth;
    ShowDamage();
    questManager->GetActionReceiver().VehicleChangeHPAction(car.status->vehicleID, car.status->vehicleID,
                                                            car.status->currentHealth, defaultHealth);
}

void CarPlayerActor::RepairVehicle(float amount)
{
    if (!HasCar())
        return;
    run.carHP = std::clamp(run.carHP + amount, 0.0f, run.carMaxHP);
    ReportHealth();
}

// The player burns with it.
void CarPlayerActor::DestroyCar()
{
    DetachPlayer();
    sounds.Stop(*soundManager);
    run.isDestroyed = true;
    SceneObject& wreck = destroyedVehiclesManager->DestroyVehicle(TakeRecord());
    run.root = &wreck;
    cameraManager->SetFollowTarget(&wreck, false);
    playerManager->GetPlayerTransform().SetParent(&wreck);
    playerManager->CallDie();
}

// Crashes

void CarPlayerActor::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (!IsContainsParentId(ownerID) || collision.contacts.empty())
        return;
    crashEffects.Show(otherID, collision, *vfxManager, *soundManager);
    Rigidbody& body = car.body->GetRigidBody();
    if (propManager->IsContainsParentId(otherID))
        body.SetAngularVelocity({}); // small things don't spin the car

    Vector3 normal;
    for (const ContactPoint& contact : collision.contacts)
        normal += contact.normal;
    const float damage = Dot(normal.Normalised(), collision.relativeVelocity);
    ReportRamming(otherID);

    run.mustFallOut = VehicleUtils::NeedDropToRagdoll(collision, Info(), *car.body);
    if (run.mustFallOut)
    {
        DetachPlayer();
        body.SetVelocity(-collision.relativeVelocity);
        run.fallVelocity = body.Velocity();
    }
    if (damage > MinSpeedForDamage)
        DamageCar(damage, true);
    else if (std::exchange(run.mustFallOut, false))
        FallOut(run.fallVelocity);
}

void CarPlayerActor::ReportRamming(int otherID)
{
    const auto* policemen = dynamic_cast<const IPolicemanHolder*>(static_cast<const ITrafficManager*>(trafficManager));
    if (Time::Now() - run.lastCollisionTime <= CollisionCooldown || !policemen || !policemen->IsIDPoliceman(otherID))
        return;
    policeManager->PlayerCreateCriminal(Criminal::KnockCarOnCar, otherID, GetPlayerPosition());
    run.lastCollisionTime = Time::Now();
}

// Death

void CarPlayerActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (damageType != DamageType::Blunt && damageType != DamageType::Bullet)
        return;
    soundManager->Play(damageType == DamageType::Blunt ? "Hit/Melee/Body" : "Hit/Bullet/Body", hitPos, 1.0f);
    Bleed(hitPos, hitDir);
}

void CarPlayerActor::PlayerDie()
{
    run.isPlayerDead = true;
    run.deadTime = 0.0f;
    if (HasCar())
        car.body->GetSeats().front().Open(true);
    vehicleIkController.StopIkControl(0.0f);
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetTrigger(dieHash);
}

bool CarPlayerActor::ProcessDeath()
{
    run.deadTime += Time::Delta();
    const float delay = run.info->ragdollDelayAfterDeathInVehicle;
    if (delay <= 0.0f && !run.isDestroyed) // stays in the seat
        return true;
    if (run.deadTime <= delay)
        return false;
    DetachPlayer();
    ReturnCar();
    GoOnAs(*ragdollPlayerActor);
    return true;
}

void CarPlayerActor::PlayerResurrect()
{
    DetachPlayer();
    ReturnCar();
    GoOnAs(*defaultPlayerActor);
}

void CarPlayerActor::FallOut(const Vector3& velocity)
{
    DetachPlayer();
    ReturnCar();
    GoOnAs(*ragdollPlayerActor, static_cast<IPlayerActor*>(defaultPlayerActor), velocity);
}
