#include "Mission/PlayerShoot/PlayerShots.h"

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
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ISourceWithID.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/RuntimeID/IWithID.h"

#include <algorithm>
#include <span>
#include <utility>

namespace
{
constexpr float PlayerShotMaxRayLength = 100.0f; // metres
constexpr float OffSurface = 0.01f;              // metres that a bullet is away from what it leaves
}

PlayerShots::PlayerShots(Events& events) : events(events) {}

void PlayerShots::Settings::Describe(Fields& fields)
{
    fields("shootLayerMask", shootLayerMask)("sourcesLayerMask", sourcesLayerMask)("ricochetDistance",
                                                                                   ricochetDistance);
}

void PlayerShots::Describe(Fields& fields)
{
    settings.Describe(fields);
    hits.settings.Describe(fields);
    shotHelp.Describe(fields);
}

void PlayerShots::Prepare()
{
    rays.emplace(*cameraManager, *playerManager, settings.shootLayerMask);
    furtherRays.emplace(*cameraManager, *playerManager, settings.shootLayerMask);
}

void PlayerShots::Make(WeaponStuff& stuff)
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
    case WeaponType::Melee:
        break;
    }
}

// Not for projectiles: they would explode on somebody who stands beside the player.
Ray PlayerShots::HelpedShot(const WeaponStuff& stuff, const SceneObject& muzzle)
{
    const Vector3 start = muzzle.Position();
    if (!stuff.isInHand)
        return {start, AimDirection(stuff, muzzle)};
    if (const std::optional<Vector3> target = shotHelp.FindTarget(start, settings.shootLayerMask))
        return {start, (*target - start).Normalised()};
    return rays->PassCover({start, AimDirection(stuff, muzzle)});
}

// While the player doesn't aim, shots follow the muzzle.
Vector3 PlayerShots::AimDirection(const WeaponStuff& stuff, const SceneObject& muzzle)
{
    const Vector3 direction = rays->GetCameraShotDirection(muzzle);
    if (isAimed || Angle(direction, muzzle.Forward()) <= stuff.rangeWeaponConfig->forceAimDeviation)
        return direction;
    return muzzle.Forward();
}

// Bullets

void PlayerShots::SimpleShot(WeaponStuff& stuff)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    Vector3 hitPosition;
    resultsCache.clear();
    for (const Ref<SceneObject>& muzzle : stuff.muzzles)
        if (muzzle)
        {
            const Ray shot = HelpedShot(stuff, *muzzle);
            PerformMultyShot(stuff, *muzzle, shot, PlayerShotMaxRayLength);
            soundManager->Play(weapon.shootSound, muzzle->Position(), 1.0f);
            ShowMuzzleFire(stuff, *muzzle);
            hitPosition = muzzle->Position() + shot.direction;
        }
    FindFurtherTargets(stuff);
    stuff.lastShootTime = Time::Now();
    hits.ExplodeBullets(weapon, resultsCache);
    hits.DamageTargets(weapon, resultsCache, true);
    hits.DamageTargets(weapon, furtherResults, false);
    ShowSubShoot(stuff);
    events.RaiseEvent<PlayerShootEvent>({.hitPosition = hitPosition, .weapon = &weapon});
    gameStatisticsManager->SendEvent(GameStatisticsType::ShootingFromGun, 1);
}

void PlayerShots::PerformMultyShot(WeaponStuff& stuff, SceneObject& muzzle, const Ray& shot, float maxRange)
{
    for (int i = 0; i < stuff.rangeWeaponConfig->bulletsCount; ++i)
    {
        const ShotResult bullet =
            rays->MakePreshot(stuff, shot.origin, shot.direction, maxRange, !rays->bounds.has_value());
        resultsCache.push_back(bullet);
        ShowTracer(stuff, muzzle, muzzle.Position(), bullet.hitPosition);
    }
}

void PlayerShots::ShowTracer(WeaponStuff& stuff, SceneObject& muzzle, const Vector3& from, const Vector3& to)
{
    stuff.tracerParameter.Set(stuff.rangeWeaponConfig->tracerType, muzzle.InstanceId());
    stuff.tracerParameter.Set(from, (to - from).Normalised(), Distance(from, to), &muzzle);
    vfxManager->EmitEffect(stuff.tracerParameter);
}

void PlayerShots::ShowMuzzleFire(WeaponStuff& stuff, SceneObject& muzzle)
{
    stuff.muzzleFireVFXParameter.Set(stuff.rangeWeaponConfig->muzzleFireType, &muzzle);
    vfxManager->PlayEffect(stuff.muzzleFireVFXParameter);
}

void PlayerShots::ShowSubShoot(const WeaponStuff& stuff)
{
    if (stuff.isInHand && subShootEffect.parent)
        vfxManager->EmitEffect(subShootEffect);
}

// Bullets that go on from what they hit

void PlayerShots::FindFurtherTargets(WeaponStuff& stuff)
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

void PlayerShots::Ricochet(WeaponStuff& stuff, ShotResult bullet)
{
    for (int i = 0; i < stuff.rangeWeaponConfig->ricochetCount && !bullet.missed; ++i)
    {
        const Vector3 start = bullet.hitPosition + bullet.surfaceNormal * OffSurface;
        const Vector3 direction = Reflect(bullet.shootDirection, bullet.surfaceNormal);
        bullet = furtherRays->MakePreshot(stuff, start, direction, settings.ricochetDistance, false);
        ShowTracer(stuff, *stuff.muzzles.front(), start, bullet.hitPosition);
        furtherResults.push_back(bullet);
    }
}

void PlayerShots::ChainShot(WeaponStuff& stuff, ShotResult bullet)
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
        bullet = LeapOn(stuff, start, next->RandomHitPosition() - start);
        ShowTracer(stuff, *stuff.muzzles.front(), start, bullet.hitPosition);
        furtherResults.push_back(bullet);
    }
}

// Through those whom it has hit already: the next one may stand behind them.
ShotResult PlayerShots::LeapOn(const WeaponStuff& stuff, const Vector3& start, const Vector3& direction) const
{
    ShotResult bullet = furtherRays->MakePreshot(stuff, start, direction, PlayerShotMaxRayLength, false);
    while (bullet.shootedHittableID != -1 && IsInChain(bullet.shootedHittableID))
        bullet = furtherRays->MakePreshot(bullet.hitPosition + bullet.shootDirection.Normalised() * OffSurface,
                                          bullet.shootDirection, false);
    return bullet;
}

bool PlayerShots::IsInChain(int id) const
{
    return std::ranges::find(targetsInChain, id) != targetsInChain.end();
}

// Any entity near by that the bullet has not gone through, each as likely as the others.
Hittable* PlayerShots::NextChainTarget(const Vector3& position, float range)
{
    const int count = Physics::Overlap(QueryShape::Sphere(position, range), potentialTargetsBuffer,
                                       settings.shootLayerMask, Triggers::Ignored);
    const size_t chainLength = targetsInChain.size();
    Hittable* chosen = nullptr;
    for (Collider* collider : std::span(potentialTargetsBuffer).first(count))
    {
        auto* hittable = collider->Object().Get<Hittable>();
        const auto* entity = collider->OnRoot<IWithID>();
        if (!hittable || !entity || IsInChain(entity->ID()))
            continue;
        targetsInChain.push_back(entity->ID()); // so that its other parts don't count
        if (Random::Range(0, static_cast<int>(targetsInChain.size() - chainLength)) == 0)
            chosen = hittable;
    }
    targetsInChain.resize(chainLength);
    return chosen;
}

// Streams of fire and the like

void PlayerShots::ThrowerShot(WeaponStuff& stuff)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    Vector3 hitPosition;
    resultsCache.clear();
    if (weapon.overlayEffectByDistance > 0.0f)
        AddStatusAround(weapon);
    for (const Ref<SceneObject>& muzzle : stuff.muzzles)
        if (muzzle)
        {
            const Ray shot = HelpedShot(stuff, *muzzle);
            PerformMultyShot(stuff, *muzzle, shot, weapon.maxRange);
            if (throwerSoundID == -1)
                throwerSoundID = soundManager->Play(weapon.shootSound, *muzzle, 1.0f);
            ShowMuzzleFire(stuff, *muzzle);
            hitPosition = muzzle->Position() + shot.direction;
        }
    stuff.lastShootTime = Time::Now();
    hits.DamageTargets(weapon, resultsCache, false);
    ShowSubShoot(stuff);
    events.RaiseEvent<PlayerShootEvent>({.hitPosition = hitPosition, .weapon = &weapon});
}

void PlayerShots::AddStatusAround(const IRangeWeapon& weapon)
{
    const QueryShape area = QueryShape::Sphere(playerManager->GetPlayerPosition(), weapon.overlayEffectByDistance);
    const int count = Physics::Overlap(area, potentialTargetsBuffer, settings.sourcesLayerMask, Triggers::Included);
    for (Collider* collider : std::span(potentialTargetsBuffer).first(count))
        if (const auto* source = collider->Object().Get<ISourceWithID>())
            if (const SceneObject* target = source->GetMainObjectTransform())
                statusEffectManager->AddStatus(weapon.statusEffectType, source->GetID(), playerManager->GetPlayerID(),
                                               target->Position());
}

void PlayerShots::StopThrowerSound()
{
    soundManager->Stop(std::exchange(throwerSoundID, -1));
}

// What flies

void PlayerShots::ProjectileShot(WeaponStuff& stuff)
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

void PlayerShots::LaunchProjectile(WeaponStuff& stuff, SceneObject& muzzle)
{
    const IRangeWeapon& weapon = *stuff.rangeWeaponConfig;
    const Vector3 start = muzzle.Position();
    const ShotResult aim = rays->MakePreshot(stuff, start, AimDirection(stuff, muzzle), PlayerShotMaxRayLength, false);

    Projectile& projectile = poolManager->GetFromPool(*weapon.projectilePrefab);
    projectile.SetPosition(start);
    projectile.SetRotation(Quaternion::LookRotation(aim.hitPosition - start));
    projectile.Launch(*this, playerManager->GetPlayerID(), weapon.damage, weapon.damageType,
                      playerManager->GetPlayerVelocity(), -1.0f);
    projectiles.push_back(&projectile);

    soundManager->Play(weapon.shootSound, muzzle, 1.0f);
    ShowMuzzleFire(stuff, muzzle);
    if (stuff.isInHand && subShootEffect.parent)
        vfxManager->PlayEffect(subShootEffect);
    events.RaiseEvent<PlayerShootEvent>(
        {.hitPosition = aim.hitPosition, .recoilForce = stuff.recoilForce, .weapon = &weapon});

    // The muzzle is through the target already.
    if (muzzle.ToLocalPoint(aim.hitPosition).z < 0.0f)
        projectile.ForceOnCollisionEnter(aim.shootedHittableID, aim.hitPosition, aim.hitPosition - start);
}

void PlayerShots::OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result)
{
    Projectile& projectile = *result.projectile;
    const auto place = std::ranges::find(projectiles, &projectile, &Ref<Projectile>::Get);
    if (place == projectiles.end() || result.shootedHittableID == projectile.OwnerID())
        return;
    projectiles.erase(place);
    poolManager->ReturnToPool(&projectile);
    hits.ProjectileArrived(result);
}

// One whose time is over leaves the list meanwhile.
void PlayerShots::ProceedProjectiles()
{
    std::erase_if(projectiles, [](const Ref<Projectile>& projectile) { return !projectile; });
    for (size_t i = projectiles.size(); i-- > 0;)
        projectiles[i]->ProceedOnFixedUpdate();
}
