#include "Mission/NPC/NPCShoot/NPCShootManager.h"

#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/VoidZone/IVoidZoneManager.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

static const ComponentClass<NPCShootManager> componentClass{"NPCShootManager", Singleton};

namespace
{
constexpr float NPCShotMaxRayLength = 100.0f;            // metres, as the next
constexpr float InVisionCheckAdditionalRayLength = 5.0f; // beyond the target
constexpr float ChangeWeaponTime = 1.0f;                 // seconds, as the next
constexpr float MinAutoDestroyTime = 5.0f;

float Now()
{
    return static_cast<float>(Time::Now());
}

// True when there is a full clip, or what is left of one.
bool Reload(NPCWeaponConfig& config, const IRangeWeapon& weapon)
{
    if (config.rechargeStartTime == -1.0f)
    {
        if (config.existingAmmo > 0)
            config.rechargeStartTime = Now();
        return false;
    }
    if (Now() - config.rechargeStartTime <= ShootUtils::GetRechargeTime(weapon))
        return false;
    config.existingAmmo += config.cartridgeAmmo;
    config.cartridgeAmmo = std::min(config.existingAmmo, weapon.cartridgeClipSize);
    config.existingAmmo -= config.cartridgeAmmo;
    config.rechargeInProgress = false;
    config.rechargeStartTime = -1.0f;
    return true;
}
}

void NPCShootManager::Describe(Fields& fields)
{
    fields("shootLayerMask", shootLayerMask);
}

bool NPCShootManager::IsAvailableToShoot(NPCWeaponConfig& config)
{
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(config.weapon);
    if (!weapon)
        return false;
    if (config.changeWeaponInProgress && Now() - config.changeWeaponStartTime < ChangeWeaponTime)
        return false;
    config.changeWeaponInProgress = false;
    config.changeWeaponStartTime = -1.0f;
    if (config.cartridgeAmmo <= 0 && !Reload(config, *weapon))
        return false;
    return config.coolDown.IsOver();
}

bool NPCShootManager::IsTurnOf(int id, const SceneObject& target)
{
    return turns.IsTurn(id, target, Time::Now());
}

bool NPCShootManager::TargetInVision(const Vector3& shootPosition, SceneObject& target, const Vector3& targetOffset)
{
    const Vector3 toTarget = target.Position() + targetOffset - shootPosition;
    RaycastHit hit;
    return Physics::Raycast(shootPosition, toTarget, toTarget.Length() + InVisionCheckAdditionalRayLength, hit,
                            shootLayerMask, Triggers::Ignored) &&
           target.IsBelow(hit.collider->Object().Root());
}

// Bullets

void NPCShootManager::NPCShoot(int id, NPCWeaponConfig& config, SceneObject& muzzle, const Vector3& shootPosition,
                               const Vector3& shootDirection)
{
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(config.weapon);
    if (!weapon)
        throw std::runtime_error("NPC try shoot without range weapon");
    muzzleFireVFXParameters.Set(weapon->muzzleFireType, &muzzle);
    const float scatter = ShootUtils::GetScatterValue(*weapon, Now() - config.lastShootTime);
    for (int i = 0; i < weapon->bulletsCount; ++i)
        FirePellet(id, *weapon, muzzle, shootPosition,
                   shootDirection + ShootUtils::GetScatterVector(scatter, shootDirection));
    soundManager->Play(weapon->shootSound, shootPosition, 1.0f);
    EndShot(id, config, *weapon, shootPosition);
}

void NPCShootManager::FirePellet(int id, const IRangeWeapon& weapon, const SceneObject& muzzle, const Vector3& origin,
                                 const Vector3& direction)
{
    RaycastHit hit;
    const bool isHit = Physics::Raycast(origin, direction, NPCShotMaxRayLength, hit, shootLayerMask, Triggers::Ignored);
    const bool isScenery = isHit && !HitEntity(id, weapon, hit, direction);
    const Vector3 end = isHit ? hit.point : origin + direction.Normalised() * NPCShotMaxRayLength;

    const Vector3 way = end - muzzle.Position();
    tracerParameters.Set(weapon.tracerType);
    tracerParameters.Set(origin, way.Normalised(), way.Length(), nullptr);
    vfxManager->EmitEffect(tracerParameters);
    vfxManager->EmitEffect(muzzleFireVFXParameters);
    if (!isScenery)
        return;
    hitParameters.Set(shootParametrs->GetEnvironmentEffect(weapon.damageType));
    hitParameters.Set(end, -direction.Normalised());
    vfxManager->EmitEffect(hitParameters);
}

bool NPCShootManager::HitEntity(int id, const IRangeWeapon& weapon, const RaycastHit& hit, const Vector3& direction)
{
    const auto* entity = hit.collider->OnRoot<IWithID>();
    if (!entity)
        return false;
    universalDialer->Dial<IHitReceiverManager>(entity->ID())
        .Hit({.ownerId = entity->ID(),
              .otherId = id,
              .damage = ShootUtils::CalculateDamage(weapon, hit.collider->Object().Get<Hittable>(), hit.distance),
              .damageType = weapon.damageType,
              .hitPos = hit.point,
              .hitDir = direction});
    statusEffectManager->AddStatus(weapon.statusEffectType, entity->ID(), id, hit.point);
    return true;
}

void NPCShootManager::EndShot(int id, NPCWeaponConfig& config, const IRangeWeapon& weapon, const Vector3& origin)
{
    if (weapon.alarmRange != 0.0f)
        battlefieldManager->RegisterSource(id, BfSourceType::NPCShoot, origin, weapon.alarmRange);
    config.lastShootTime = Now();
    config.coolDown.Start(ShootUtils::GetAttackDelay(weapon));
    --config.cartridgeAmmo;
}

// Rockets and the like

void NPCShootManager::ShootProjectile(int id, NPCWeaponConfig& config, SceneObject& muzzle,
                                      const Vector3& shootPosition, const Vector3& targetPosition,
                                      const Vector3& targetDeltaPosition)
{
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(config.weapon);
    if (!weapon || weapon->weaponType != WeaponType::Projectile || !weapon->projectilePrefab)
        return;
    Projectile& projectile = poolManager->GetFromPool(*weapon->projectilePrefab);
    Vector3 lead;
    float lifetime = -1.0f;
    if (const auto* rocket = dynamic_cast<const Rocket*>(&projectile))
    {
        const Vector3 velocity = Time::Delta() > 0.0f ? targetDeltaPosition / Time::Delta() : Vector3{};
        lead = GetShootPredictedOffset(shootPosition, targetPosition, velocity, rocket->GetSpeed());
        lifetime = Distance(muzzle.Position(), targetPosition) / rocket->GetSpeed() + MinAutoDestroyTime;
    }
    projectile.SetPosition(shootPosition);
    projectile.SetRotation(Quaternion::LookRotation(targetPosition + lead - muzzle.Position()));
    projectile.Launch(*this, id, weapon->damage, projectile.GetDamageType(), {}, lifetime);
    projectiles.emplace_back(&projectile);

    soundManager->Play(weapon->shootSound, muzzle, 1.0f);
    muzzleFireVFXParameters.Set(weapon->muzzleFireType, &muzzle);
    vfxManager->EmitEffect(muzzleFireVFXParameters);
    EndShot(id, config, *weapon, shootPosition);
}

// They meet after t when |target + v t - origin| = speed t: a quadratic equation.
Vector3 NPCShootManager::GetShootPredictedOffset(const Vector3& shootPosition, const Vector3& targetPosition,
                                                 const Vector3& targetVelocity, float projectileSpeed)
{
    const Vector3 toTarget = targetPosition - shootPosition;
    const float a = targetVelocity.SquaredLength() - projectileSpeed * projectileSpeed;
    const float b = 2.0f * Dot(targetVelocity, toTarget);
    const float discriminant = b * b - 4.0f * a * toTarget.SquaredLength();
    if (std::abs(a) < 1e-3f || discriminant < 0.0f)
        return {};
    const float first = (-b + std::sqrt(discriminant)) / (2.0f * a);
    const float second = (-b - std::sqrt(discriminant)) / (2.0f * a);
    const float time = first > 0.0f && second > first ? first : second;
    return time > 0.0f ? targetVelocity * time : Vector3{};
}

void NPCShootManager::PhysicsStep()
{
    std::erase(projectiles, nullptr);
    for (size_t i = projectiles.size(); i-- > 0;)
        if (i < projectiles.size())
            projectiles[i]->ProceedOnFixedUpdate();
}

void NPCShootManager::OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result)
{
    Projectile& projectile = *result.projectile;
    const auto place = std::ranges::find(projectiles, &projectile, &Ref<Projectile>::Get);
    if (place == projectiles.end())
        return;
    projectiles.erase(place);
    const int owner = projectile.OwnerID();
    const int target = result.shootedHittableID;
    if (target != -1 && owner != -1)
        universalDialer->Dial<IHitReceiverManager>(target).Hit(result.Hit());
    poolManager->ReturnToPool(&projectile);
    explosionManager->InitExplosion(owner, projectile.GetExplosionType(), result.hitPosition);
    voidZoneManager->CreateRoundVoidZone(owner, projectile.VoidZoneType(), result.hitPosition,
                                         projectile.VoidZoneRadius());
}
