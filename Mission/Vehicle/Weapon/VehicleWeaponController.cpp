#include "Mission/Vehicle/Weapon/VehicleWeaponController.h"

#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

VehicleWeaponController::VehicleWeaponController(IComplexCarPresenter& presenter, IPlayerManager& playerManager,
                                                 INPCShootManager& npcShootManager,
                                                 std::shared_ptr<VehicleStatus> carStatus, NPCWeaponConfig config)
    : presenter(presenter), playerManager(playerManager), npcShootManager(npcShootManager),
      carStatus(std::move(carStatus)), config(std::move(config))
{
}

void VehicleWeaponController::Init()
{
    const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(config.weapon);
    if (weapon && weapon->fireRate > 0.0f)
        shotPeriod = 1.0f / weapon->fireRate;
    coolDowns.assign(presenter.GetMainGuns().size(), {});
    for (ShotCoolDown& coolDown : coolDowns)
        coolDown.Start(shotPeriod);
    isReady = true;
}

void VehicleWeaponController::FixedUpdateProcess()
{
    isReady = isReady && !carStatus->isDead && carStatus->HasLivingDriver();
    if (CanServe())
        presenter.MainGunsAimProcess(playerManager.GetPlayerPosition(), Time::Delta());
}

// Neither turns nor fires while he is frozen with his car.
bool VehicleWeaponController::CanServe() const
{
    return isReady && carStatus->FreezeAmount() == 0.0f;
}

void VehicleWeaponController::Fire()
{
    if (!CanServe())
        return;
    const std::span<const Ref<Turret>> guns = presenter.GetMainGuns();
    for (size_t i = 0; i < guns.size(); ++i)
        if (coolDowns[i].IsOver())
        {
            Shoot(*guns[i]);
            coolDowns[i].Start(shotPeriod);
        }
}

void VehicleWeaponController::Shoot(const Turret& gun)
{
    constexpr RangedFloat wellEnough{5.0f, 25.0f}; // degrees
    const Vector3 target = playerManager.GetPlayerPosition() + Vector3::Up;
    for (const Ref<SceneObject>& muzzle : gun.FireTransforms())
        if (Angle(muzzle->Forward(), target - muzzle->Position()) < wellEnough.Random() && SeesPlayer(*muzzle))
            npcShootManager.ShootProjectile(carStatus->vehicleID, config, *muzzle, muzzle->Position(), target,
                                            Vector3::Zero);
}

// Else it would blow up the house or the car before it.
bool VehicleWeaponController::SeesPlayer(const SceneObject& muzzle) const
{
    SceneObject& player = playerManager.GetPlayerTransform();
    const auto sees = [&](const Vector3& place)
    { return npcShootManager.TargetInVision(muzzle.Position(), player, place - player.Position()); };
    const Vector3 swimmersHead = playerManager.GetPlayerPosition() + Vector3::Up;
    return sees(playerManager.GetNPCTargetPosition()) || sees(swimmersHead);
}
