// What a shot of the player does.
#include "Mission/PlayerShoot/PlayerShootManager.h"

#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/VoidZone/IVoidZoneManager.h"
#include "Mission/VoidZone/VoidZoneType.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>

namespace
{
constexpr float PlayerShotMaxRayLength = 100.0f; // metres
constexpr float OffSurface = 0.01f;              // metres that a bullet is away from what it leaves

bool Happens(int percent)
{
    return Random::Range(0, 100) < percent;
}
}

void PlayerShootManager::MakeShot(WeaponStuff& stuff, bool& inputChanged)
{
    switch (stuff.rangeWeaponConfig->weaponType)
    {
    case WeaponType::Range:
        SimpleShot(stuff);
        break;
    case WeaponType::Projectile:
    case WeaponType::Grenade:
        ProjectileShot(stuff);
        break;
    case WeaponType::Thrower:
        ThrowerShot(stuff);
        break;
    case WeaponType::Kinetic:
        kineticGrab->Shoot(stuff, inputChanged);
        break;
    case WeaponType::Melee:
        break;
    }
    stuff.needShoot = false;
}

// While the player doesn't aim, shots follow the muzzle.
Vector3 PlayerShootManager::AimDirection(const WeaponStuff& stuff, const SceneObject& muzzle)
{
    if (&stuff == &handWeapon)
        if (const std::optional<Vector3> target = shotHelp.FindTarget(muzzle.Position(), shootLayerMask))
            return (*target - muzzle.Position()).Normalised();
    const Vector3 direction = shotRays->GetCameraShotDirection(muzzle);
    if (isAimed || Angle(direction, muzzle.Forward()) <= stuff.rangeWeaponConfig->forceAimDeviation)
        return direction;
    return muzzle.Forward();
}

// Bullets

void PlayerShootManager::SimpleShot(WeaponStuff& stuff)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    Vector3 hitPosition;
    resultsCache.clear();
    for (const Ref<SceneObject>& muzzle : stuff.muzzles)
        if (muzzle)
        {
            const Vector3 direction = AimDirection(stuff, *muzzle);
            PerformMultyShot(stuff, *muzzle, direction, PlayerShotMaxRayLength);
            soundManager->Play(weapon.shootSound, muzzle->Position(), 1.0f);
            ShowMuzzleFire(stuff, *muzzle);
            hitPosition = muzzle->Position() + direction;
        }
    FindFurtherTargets(stuff);
    stuff.lastShootTime = Time::Now();
    ExplodeBullets(weapon);
    DamageTargets(weapon, resultsCache, true);
    DamageTargets(weapon, furtherResults, false);
    ShowSubShoot();
    eventController.RaiseEvent<PlayerShootEvent>({.hitPosition = hitPosition, .weapon = &weapon});
    gameStatisticsManager->SendEvent(GameStatisticsType::ShootingFromGun, 1);
}

void PlayerShootManager::PerformMultyShot(WeaponStuff& stuff, SceneObject& muzzle, const Vector3& direction,
                                          float maxRange)
{
    const Vector3 start = muzzle.Position();
    for (int i = 0; i < stuff.rangeWeaponConfig->bulletsCount; ++i)
    {
        const ShotResult bullet =
            shotRays->MakePreshot(stuff, start, direction, maxRange, !shotRays->bounds.has_value());
        resultsCache.push_back(bullet);
        ShowTracer(stuff, muzzle, start, bullet.hitPosition);
    }
}

void PlayerShootManager::ShowTracer(WeaponStuff& stuff, SceneObject& muzzle, const Vector3& from, const Vector3& to)
{
    stuff.tracerParameter.Set(stuff.rangeWeaponConfig->tracerType, muzzle.InstanceId());
    stuff.tracerParameter.Set(from, (to - from).Normalised(), Distance(from, to), &muzzle);
    vfxManager->EmitEffect(stuff.tracerParameter);
}

void PlayerShootManager::ShowMuzzleFire(WeaponStuff& stuff, SceneObject& muzzle)
{
    stuff.muzzleFireVFXParameter.Set(stuff.rangeWeaponConfig->muzzleFireType, &muzzle);
    vfxManager->PlayEffect(stuff.muzzleFireVFXParameter);
}

void PlayerShootManager::ShowSubShoot()
{
    if (subShootVFXParameters.parent)
        vfxManager->EmitEffect(subShootVFXParameters);
}

// Each successful roll of a bullet lets all of them explode.
void PlayerShootManager::ExplodeBullets(const IRangeWeapon& weapon)
{
    if (weapon.explosiveBulletChance <= 0)
        return;
    for (size_t i = 0; i < resultsCache.size(); ++i)
        if (Happens(weapon.explosiveBulletChance))
            for (const ShotResult& bullet : resultsCache)
                if (!bullet.missed)
                    explosionManager->InitExplosion(playerManager->GetPlayerID(), weapon.explosiveBulletType,
                                                    bullet.hitPosition);
}

void PlayerShootManager::DamageTargets(const IRangeWeapon& weapon, std::span<const ShotResult> bullets,
                                       bool playHitMark)
{
    for (const ShotResult& bullet : bullets)
        if (bullet.missed)
            continue;
        else if (bullet.shootedHittableID == -1)
            ShowHitOnScenery(weapon, bullet);
        else
            DamageTarget(weapon, bullet, playHitMark);
    for (const ShotResult& bullet : bullets)
        if (bullet.shootedHittableID != -1)
            statusEffectManager->AddStatus(weapon.statusEffectType, bullet.shootedHittableID,
                                           playerManager->GetPlayerID(), bullet.hitPosition);
}

void PlayerShootManager::ShowHitOnScenery(const IRangeWeapon& weapon, const ShotResult& bullet)
{
    const Vector3 direction = bullet.shootDirection.Normalised();
    float waterHeight;
    const bool isInWater =
        waterManager->GetWaterInteractionType(bullet.hitPosition, waterHeight) != WaterInteractionType::None;
    if (isInWater && direction.y < 0.0f)
    {
        // Seen where the bullet went in.
        const float wayBack = (waterHeight - bullet.hitPosition.y) / direction.y;
        hitParameters.Set(waterEffect);
        hitParameters.Set(bullet.hitPosition + direction * wayBack, Vector3::Up);
    }
    else
    {
        hitParameters.Set(GetEnvironmentEffect(weapon.damageType));
        hitParameters.Set(bullet.hitPosition, -direction);
    }
    vfxManager->EmitEffect(hitParameters);
}

void PlayerShootManager::DamageTarget(const IRangeWeapon& weapon, const ShotResult& bullet, bool playHitMark)
{
    const int id = bullet.shootedHittableID;
    const bool isCritical = Happens(weapon.critChance);
    const bool isHead = bullet.shootedHittable && bullet.shootedHittable->bodyPartType == BodyPartType::Head;
    const float damage = ShootUtils::CalculateDamage(weapon, bullet.shootedHittable, bullet.rayLength);
    universalDialer->Dial<IHitReceiverManager>(id).Hit({.ownerId = id,
                                                        .otherId = playerManager->GetPlayerID(),
                                                        .damage = damage * (isCritical ? weapon.critRate : 1.0f),
                                                        .equilibriumDamage = weapon.equilibriumDamage,
                                                        .damageType = weapon.damageType,
                                                        .hitPos = bullet.hitPosition,
                                                        .hitDir = bullet.shootDirection});
    if (universalDialer->Dial<IHitReceiverManager>(id).IsHitTargetLivelyAndNotDead(id, bullet.hitPosition,
                                                                                   bullet.shootDirection))
    {
        defaultUIController->ActivateHitMark(isCritical);
        if (playHitMark)
            soundManager->Play(isCritical ? "Hit/CriticalHitMark" : "Hit/HitMark", 1.0f);
    }
    if (isHead)
        gameStatisticsManager->SendEvent(GameStatisticsType::Headshot, 1);
}

const std::string& PlayerShootManager::GetEnvironmentEffect(DamageType damageType) const
{
    const auto found = std::ranges::find(environmentEffects, damageType, &EnvironmentEffect::damageType);
    return found == environmentEffects.end() ? defaultEffect : found->visualEffect;
}

ShotResult PlayerShootManager::MakePreshot(const Vector3& fromPosition, const Vector3& toDirection,
                                           bool useRaycastOffset)
{
    return shotRays->MakePreshot(fromPosition, toDirection, useRaycastOffset);
}

// Bullets that go on from what they hit

void PlayerShootManager::FindFurtherTargets(WeaponStuff& stuff)
{
    furtherResults.clear();
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    if (weapon.ricochetCount <= 0 && weapon.chainShotCount <= 0)
        return;
    for (const ShotResult& bullet : resultsCache)
    {
        Ricochet(stuff, bullet);
        ChainShot(stuff, bullet);
    }
}

void PlayerShootManager::Ricochet(WeaponStuff& stuff, ShotResult bullet)
{
    for (int i = 0; i < stuff.rangeWeaponConfig->ricochetCount && !bullet.missed; ++i)
    {
        const Vector3 start = bullet.hitPosition + bullet.surfaceNormal * OffSurface;
        const Vector3 direction = Reflect(bullet.shootDirection, bullet.surfaceNormal);
        bullet = shotRays->MakePreshot(stuff, start, direction, ricochetDistance, false);
        ShowTracer(stuff, *stuff.muzzles.front(), start, bullet.hitPosition);
        furtherResults.push_back(bullet);
    }
}

void PlayerShootManager::ChainShot(WeaponStuff& stuff, ShotResult bullet)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    targetsInChain.clear();
    for (int i = 0; i < weapon.chainShotCount && !bullet.missed; ++i)
    {
        targetsInChain.push_back(bullet.shootedHittableID);
        const Hittable* next = NextChainTarget(bullet.hitPosition, weapon.chainShotRange);
        if (!next)
            return;
        const Vector3 start = bullet.hitPosition + bullet.surfaceNormal * OffSurface;
        bullet = shotRays->MakePreshot(stuff, start, next->RandomHitPosition() - start, PlayerShotMaxRayLength, false);
        ShowTracer(stuff, *stuff.muzzles.front(), start, bullet.hitPosition);
        furtherResults.push_back(bullet);
    }
}

// Any entity near by that the bullet has not gone through, each as likely as the others.
Hittable* PlayerShootManager::NextChainTarget(const Vector3& position, float range)
{
    const int count = Physics::Overlap(QueryShape::Sphere(position, range), potentialTargetsBuffer, shootLayerMask,
                                       Triggers::Ignored);
    const size_t chainLength = targetsInChain.size();
    Hittable* chosen = nullptr;
    for (Collider* collider : std::span(potentialTargetsBuffer).first(count))
    {
        auto* hittable = collider->Object().Get<Hittable>();
        const auto* entity = collider->OnRoot<IWithID>();
        if (!hittable || !entity || std::ranges::find(targetsInChain, entity->ID()) != targetsInChain.end())
            continue;
        targetsInChain.push_back(entity->ID()); // so that its other parts don't count
        if (Random::Range(0, static_cast<int>(targetsInChain.size() - chainLength)) == 0)
            chosen = hittable;
    }
    targetsInChain.resize(chainLength);
    return chosen;
}

// Streams of fire and the like

void PlayerShootManager::ThrowerShot(WeaponStuff& stuff)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    Vector3 hitPosition;
    resultsCache.clear();
    if (weapon.overlayEffectByDistance > 0.0f)
        AddStatusAround(weapon);
    for (const Ref<SceneObject>& muzzle : stuff.muzzles)
        if (muzzle)
        {
            const Vector3 direction = AimDirection(stuff, *muzzle);
            PerformMultyShot(stuff, *muzzle, direction, weapon.maxRange);
            if (throwerSoundID == -1)
                throwerSoundID = soundManager->Play(weapon.shootSound, *muzzle, 1.0f);
            ShowMuzzleFire(stuff, *muzzle);
            hitPosition = muzzle->Position() + direction;
        }
    stuff.lastShootTime = Time::Now();
    DamageTargets(weapon, resultsCache, false);
    ShowSubShoot();
    eventController.RaiseEvent<PlayerShootEvent>({.hitPosition = hitPosition, .weapon = &weapon});
}

void PlayerShootManager::AddStatusAround(const IRangeWeapon& weapon)
{
    const QueryShape area = QueryShape::Sphere(playerManager->GetPlayerPosition(), weapon.overlayEffectByDistance);
    const int count = Physics::Overlap(area, potentialTargetsBuffer, sourcesLayerMask, Triggers::Included);
    for (Collider* collider : std::span(potentialTargetsBuffer).first(count))
        if (const auto* source = collider->Object().Get<ISourceWithID>())
            if (const SceneObject* target = source->GetMainObjectTransform())
                statusEffectManager->AddStatus(weapon.statusEffectType, source->GetID(), playerManager->GetPlayerID(),
                                               target->Position());
}

// What flies

void PlayerShootManager::ProjectileShot(WeaponStuff& stuff)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    if (!weapon.projectilePrefab)
        return;
    for (const Ref<SceneObject>& muzzle : stuff.muzzles)
        if (muzzle)
            LaunchProjectile(stuff, *muzzle);
    stuff.lastShootTime = Time::Now();
    gameStatisticsManager->SendEvent(GameStatisticsType::ShootProjectile, 1);
}

void PlayerShootManager::LaunchProjectile(WeaponStuff& stuff, SceneObject& muzzle)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    const Vector3 start = muzzle.Position();
    const ShotResult aim =
        shotRays->MakePreshot(stuff, start, AimDirection(stuff, muzzle), PlayerShotMaxRayLength, false);

    Projectile& projectile = poolManager->GetFromPool(*weapon.projectilePrefab);
    projectile.SetPosition(start);
    projectile.SetRotation(Quaternion::LookRotation(aim.hitPosition - start));
    projectile.Launch(*this, playerManager->GetPlayerID(), weapon.damage, weapon.damageType,
                      playerManager->GetPlayerVelocity(), -1.0f);
    projectiles.push_back(&projectile);

    soundManager->Play(weapon.shootSound, muzzle, 1.0f);
    vfxManager->PlayEffect(stuff.muzzleFireVFXParameter);
    if (subShootVFXParameters.parent)
        vfxManager->PlayEffect(subShootVFXParameters);
    eventController.RaiseEvent<PlayerShootEvent>(
        {.hitPosition = aim.hitPosition, .recoilForce = stuff.recoilForce, .weapon = &weapon});

    // The muzzle is through the target already.
    if (muzzle.ToLocalPoint(aim.hitPosition).z < 0.0f)
        projectile.ForceOnCollisionEnter(aim.shootedHittableID, aim.hitPosition, aim.hitPosition - start);
}

void PlayerShootManager::OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result)
{
    Projectile& projectile = *result.projectile;
    const int owner = projectile.OwnerID();
    const int target = result.shootedHittableID;
    const auto place = std::ranges::find(projectiles, &projectile, &Ref<Projectile>::Get);
    if (place == projectiles.end() || target == owner)
        return;
    projectiles.erase(place);
    poolManager->ReturnToPool(&projectile);

    if (target != -1 && owner != -1)
    {
        if (projectile.GetExplosionType() == ExplosionType::Aerostat)
            universalDialer->Dial<IAerostatAttacherManager>(target).AttachAerostat(target, result.hitPosition);
        else
            universalDialer->Dial<IHitReceiverManager>(target).Hit({.ownerId = target,
                                                                    .otherId = owner,
                                                                    .damage = projectile.ImpactDamage(),
                                                                    .damageType = projectile.GetDamageType(),
                                                                    .hitPos = result.hitPosition,
                                                                    .hitDir = result.shootDirection});
    }
    explosionManager->InitExplosion(owner, projectile.GetExplosionType(), result.hitPosition);
    if (projectile.VoidZoneType() == VoidZoneType::Fire)
        voidZoneManager->CreateMultyEffectVoidZone(owner, projectile.VoidZoneType(), result.hitPosition,
                                                   projectile.VoidZoneRadius());
    else
        voidZoneManager->CreateRoundVoidZone(owner, projectile.VoidZoneType(), result.hitPosition,
                                             projectile.VoidZoneRadius());
}
