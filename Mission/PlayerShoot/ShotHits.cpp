#include "Mission/PlayerShoot/ShotHits.h"

#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/Weapon/IProjectileCollisionReceiver.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/Projectile.h"
#include "Engine/Maths/Random.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/VoidZone/IVoidZoneManager.h"
#include "Mission/VoidZone/VoidZoneType.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <array>

static bool Happens(int percent)
{
    return Random::Range(0, 100) < percent;
}

ShotHits::ShotHits() = default;

void ShotHits::Settings::Describe(Fields& fields)
{
    fields("defaultEffect", defaultEffect)("environmentEffects", environmentEffects)("waterEffect", waterEffect);
}

void ShotHits::DamageTargets(const IRangeWeapon& weapon, std::span<const ShotResult> bullets, bool playHitMark)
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

void ShotHits::ShowHitOnScenery(const IRangeWeapon& weapon, const ShotResult& bullet)
{
    const Vector3 direction = bullet.shootDirection.Normalised();
    float waterHeight;
    const bool isInWater =
        waterManager->GetWaterInteractionType(bullet.hitPosition, waterHeight) != WaterInteractionType::None;
    if (isInWater && direction.y < 0.0f)
    {
        // Seen where the bullet went in.
        const float wayBack = (waterHeight - bullet.hitPosition.y) / direction.y;
        hitParameters.Set(settings.waterEffect);
        hitParameters.Set(bullet.hitPosition + direction * wayBack, Vector3::Up);
    }
    else
    {
        hitParameters.Set(GetEnvironmentEffect(weapon.damageType));
        hitParameters.Set(bullet.hitPosition, -direction);
    }
    vfxManager->EmitEffect(hitParameters);
}

void ShotHits::DamageTarget(const IRangeWeapon& weapon, const ShotResult& bullet, bool playHitMark) const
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

const std::string& ShotHits::GetEnvironmentEffect(DamageType damageType) const
{
    const auto found = std::ranges::find(settings.environmentEffects, damageType, &EnvironmentEffect::damageType);
    return found == settings.environmentEffects.end() ? settings.defaultEffect : found->visualEffect;
}

void ShotHits::ExplodeBullets(const IRangeWeapon& weapon, std::span<const ShotResult> bullets) const
{
    if (weapon.explosiveBulletChance <= 0)
        return;
    // Small blasts, which spare whoever fires at arm's length.
    const std::array own{playerManager->GetCurrentPlayerPresenter().GetMainCollider()};
    for (size_t i = 0; i < bullets.size(); ++i)
        if (Happens(weapon.explosiveBulletChance))
            for (const ShotResult& bullet : bullets)
                if (!bullet.missed)
                    explosionManager->InitExplosion(playerManager->GetPlayerID(), weapon.explosiveBulletType,
                                                    bullet.hitPosition, own);
}

void ShotHits::ProjectileArrived(const ProjectileCollisionEnterResult& result) const
{
    const Projectile& projectile = *result.projectile;
    const int owner = projectile.OwnerID();
    const int target = result.shootedHittableID;
    if (target != -1 && owner != -1)
    {
        if (projectile.GetExplosionType() == ExplosionType::Aerostat)
            universalDialer->Dial<IAerostatAttacherManager>(target).AttachAerostat(target, result.hitPosition);
        else
            universalDialer->Dial<IHitReceiverManager>(target).Hit(result.Hit());
    }
    explosionManager->InitExplosion(owner, projectile.GetExplosionType(), result.hitPosition);
    if (projectile.VoidZoneType() == VoidZoneType::Fire)
        voidZoneManager->CreateMultyEffectVoidZone(owner, projectile.VoidZoneType(), result.hitPosition,
                                                   projectile.VoidZoneRadius());
    else
        voidZoneManager->CreateRoundVoidZone(owner, projectile.VoidZoneType(), result.hitPosition,
                                             projectile.VoidZoneRadius());
}
