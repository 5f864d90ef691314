#include "Mission/Ability/Drone/DroneAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/Drone/DroneAbilityParametrs.h"
#include "Mission/Ability/Drone/DronePresenter.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"

static const AbilityClass<DroneAbilityController> abilityClass{"DroneAbilityController"};

static constexpr float DroneMaxRayLength = 100.0f; // metres

// Up to a fifth more or less.
static float Scattered(float period)
{
    return period * Random::Range(0.8f, 1.2f);
}

void DroneAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs)
{
    poolManager = &context.GetBean<IPoolManager>();
    playerManager = &context.GetBean<IPlayerManager>();
    npcShootManager = &context.GetBean<INPCShootManager>();
    cameraManager = &context.GetBean<ICameraManager>();
    inputManager = &context.GetBean<IInputManager>();
    inventoryManager = &context.GetBean<IInventoryManager>();
    shootLayerMask = context.GetBean<IShootParametrs>().GetShootLayerMask();
    parametrs = dynamic_cast<const DroneAbilityParametrs*>(abilityParametrs);
    if (!parametrs || !parametrs->dronePresenter)
        throw std::invalid_argument("The drone needs DroneAbilityParametrs with a dronePresenter");
    weapon = dynamic_cast<const IRangeWeapon*>(
        &context.GetBean<IDatabaseManager>().GetInfo<WeaponInfo>(parametrs->weaponName));
}

void DroneAbilityController::Activated()
{
    run = {};
    run.weaponConfig.weapon = weapon;
    run.weaponConfig.lastShootTime = -1.0f;
    run.changePositionTimer = Scattered(parametrs->changePositionPeriod);
    run.flipTimer = Scattered(parametrs->flipPeriod);
    inputManager->SubscribeToInputEvent(InputType::Shoot, this, &DroneAbilityController::ProcessShootInput);
}

void DroneAbilityController::Deactivated()
{
    inputManager->UnsubscribeFromInputEvent(InputType::Shoot, this, &DroneAbilityController::ProcessShootInput);
    poolManager->ReturnToPool(dronePresenter.Get());
    dronePresenter = nullptr;
}

// Comes from behind the camera.
void DroneAbilityController::Appear()
{
    const Vector3 position = cameraManager->GetGameCameraPosition() - cameraManager->GetGameCameraForward() * 2.0f;
    dronePresenter = &poolManager->GetFromPool<DronePresenter>(*parametrs->dronePresenter, position,
                                                               cameraManager->GetGameCameraRotation());
    dronePresenter->SetShootAnimationSpeed(weapon ? weapon->fireRate : 1.0f, parametrs->shootAnimationLength);
    ChangePosition();
}

void DroneAbilityController::OnTeleport(const Vector3& position)
{
    if (dronePresenter)
        dronePresenter->Object().SetPosition(position + run.followOffset);
}

void DroneAbilityController::ProcessUpdate()
{
    if (!dronePresenter)
    {
        if (run.appearanceTimer >= parametrs->appearanceDelay)
            Appear();
        run.appearanceTimer += Time::Delta();
        return;
    }
    if (run.shootInput && weapon && IsPlayerArmed() && run.weaponConfig.coolDown.IsOver())
        Shoot();
    run.shootStateTimer -= Time::Delta();
    if (run.shootStateTimer <= 0.0f)
        run.shooting = false;
    if (!run.shooting)
        MoveAround();
}

// Flight

void DroneAbilityController::ChangePosition()
{
    const std::vector<Vector3>& offsets = parametrs->followOffsets;
    if (!offsets.empty())
        run.followOffset = offsets[run.shooting ? 0 : Random::Range(0, static_cast<int>(offsets.size()))];
}

void DroneAbilityController::MoveAround()
{
    run.changePositionTimer -= Time::Delta();
    run.flipTimer -= Time::Delta();
    if (run.changePositionTimer <= 0.0f)
    {
        run.changePositionTimer = Scattered(parametrs->changePositionPeriod);
        ChangePosition();
    }
    if (run.flipTimer <= 0.0f)
    {
        run.flipTimer = Scattered(parametrs->flipPeriod);
        dronePresenter->Flip();
    }
}

void DroneAbilityController::ProcessFixedUpdate()
{
    if (!dronePresenter)
        return;
    SceneObject& drone = dronePresenter->Object();
    const SceneObject& player = playerManager->GetPlayerTransform();
    const Vector3 goal = player.Position() + player.Rotation() * run.followOffset;
    const Vector3 way = playerManager->GetPlayerVelocity() * Time::Delta(); // or a flyer outruns it
    drone.SetPosition(MoveTowards(drone.Position() + way, goal, parametrs->moveSpeed * Time::Delta()));
    drone.SetRotation(
        Slerp(drone.Rotation(), cameraManager->GetGameCameraRotation(), parametrs->rotateSpeed * Time::Delta()));
}

// Fire

// Whom he lifts or makes dance is to stay whole.
bool DroneAbilityController::IsPlayerArmed() const
{
    const IWeapon* held = inventoryManager->GetCurrentWeapon();
    return !held || held->damage > 0.0f;
}

void DroneAbilityController::Shoot()
{
    if (!std::exchange(run.shooting, true))
        ChangePosition();
    run.shootStateTimer = parametrs->shootStateTime;
    dronePresenter->ShootAnim();
    SceneObject& muzzle = dronePresenter->GetMuzzle();
    npcShootManager->NPCShoot(playerManager->GetPlayerID(), run.weaponConfig, muzzle, muzzle.Position(),
                              ShootDirection(muzzle.Position()));
}

Vector3 DroneAbilityController::ShootDirection(const Vector3& muzzle) const
{
    const Ray ray = cameraManager->GetShootRay();
    RaycastHit hit;
    const bool isHit =
        Physics::Raycast(ray.origin, ray.direction, DroneMaxRayLength, hit, shootLayerMask, Triggers::Ignored);
    return ((isHit ? hit.point : ray.At(DroneMaxRayLength)) - muzzle).Normalised();
}
