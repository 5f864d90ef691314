#include "Mission/Vehicle/Car/CarPlayerActor/DriverWeapon.h"

#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CarUI/ICarUIController.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Vehicle/HumanoidInVehicleIKController.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/Vehicle/VehicleInfo.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr int driverHasWeaponHash = AnimatorHash(VehicleAnimatorNames::HasWeaponAnimationStateName);
constexpr int sideAimHash = AnimatorHash(VehicleAnimatorNames::SideAimName);
constexpr int forwardAimHash = AnimatorHash(VehicleAnimatorNames::ForwardAimName);
constexpr int rechargeHash = AnimatorHash(VehicleAnimatorNames::ReloadAnimationStateName);
}

DriverWeapon::DriverWeapon(HumanoidInVehicleIKController& body) : vehicleIkController(body) {}

void DriverWeapon::TakeAlong(const VehicleInfo& car, const SceneObject& carRoot)
{
    hasRangeWeapon = isAimed = false;
    const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo());
    if (weapon && weapon->canShootFromCar)
        Apply(inventoryManager->GetCurrentWeapon());
    else
        playerManager->GetCurrentPlayerPresenter().ShowWeapon(false);
    SetupBounds(car, carRoot);
}

void DriverWeapon::Apply(const IWeapon* weapon)
{
    hasRangeWeapon = weapon && weapon->canShootFromCar;
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    player.GetAnimator().SetBool(driverHasWeaponHash, hasRangeWeapon);
    player.ShowWeapon(hasRangeWeapon);
    const auto* rangeWeapon = dynamic_cast<const IRangeWeapon*>(weapon);
    if (rangeWeapon)
        vehicleIkController.SetRangeWeaponConfig(*rangeWeapon);
    carView->CrossHairToggle(rangeWeapon && hasRangeWeapon);
    carView->MainShootButtonToggle(rangeWeapon && hasRangeWeapon);
    shootManager->SetAimShoot(rangeWeapon != nullptr);
}

void DriverWeapon::Change(const IWeapon* weapon)
{
    Apply(weapon);
    soundManager->Play("Weapon/ChooseGun", playerManager->GetPlayerTransform(), 1.0f);
}

void DriverWeapon::BeginReload()
{
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetTrigger(rechargeHash);
    if (const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo()))
        soundManager->Play(weapon->rechargeSound, playerManager->GetPlayerTransform(), 1.0f);
}

void DriverWeapon::EndReload()
{
    playerManager->GetCurrentPlayerPresenter().GetAnimator().ResetTrigger(rechargeHash);
}

void DriverWeapon::Aim(bool wanted)
{
    isAimed = wanted && hasRangeWeapon;
    if (isAimed)
        vehicleIkController.PlayerStartShooting();
    else
        vehicleIkController.PlayerStopShooting();
}

// Shots begin outside the car, and beyond whoever sits on a bike.
void DriverWeapon::SetupBounds(const VehicleInfo& car, const SceneObject& carRoot)
{
    const Vector3& size = car.vehicleDimensions;
    const Vector3 centre = playerManager->GetPlayerTransform().ToLocalPoint(carRoot.Position());
    Bounds bounds = Bounds::FromSize(centre + Vector3::Up * (size.y * 0.5f), size);
    bounds.Include(Vector3::Up); // his head
    shootManager->SetBoundVolume(bounds);
}

// One can't aim far back over the own shoulder, and not straight back at all.
static Vector3 WithinReach(Vector3 direction)
{
    constexpr float farthestBack = -0.5f; // the cosine of 120 degrees
    constexpr float leastAside = 0.5f;
    const float length = direction.Flat().Length();
    if (length <= 0.0f || direction.z >= 0.0f)
        return direction;
    Vector3 level = direction.Flat() / length;
    level.z = std::max(level.z, farthestBack);
    level.x = std::copysign(std::clamp(std::abs(level.x), leastAside, 1.0f), level.x);
    level = level.Normalised() * length;
    return {level.x, direction.y, level.z};
}

void DriverWeapon::Process()
{
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    const SceneObject& body = player.GetTransform();
    Vector3 direction = body.Forward();
    if (isAimed && cameraManager->IsCurrentModeForPlayer())
    {
        Vector3 head;
        Quaternion rotation;
        player.GetBodyPartPosRot(HumanBone::Head, head, rotation);
        const ShotResult shot = shootManager->MakePreshot(head, cameraManager->GetGameCameraForward(), false);
        direction = (shot.hitPosition - head).Normalised();
    }
    const Vector3 local = WithinReach(body.Rotation().Inverse() * direction);
    vehicleIkController.SetPlayerLookAtDirection(body.Rotation() * local);
    player.GetAnimator().SetFloat(sideAimHash, local.x);
    player.GetAnimator().SetFloat(forwardAimHash, local.z);
}
