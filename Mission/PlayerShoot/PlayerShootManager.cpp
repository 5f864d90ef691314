#include "Mission/PlayerShoot/PlayerShootManager.h"

#include "Common/Input/IInputManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

static const ComponentClass<PlayerShootManager> componentClass{"PlayerShootManager", Singleton};

namespace
{
constexpr float CrosshairScatterMultiplier = 4.0f;
constexpr float PlayerShootHitBfRadius = 2.0f; // metres, for weapons that name none
constexpr float LongestTap = 0.25f;            // seconds in which the shot of a tap must come

bool IsApproximately(float a, float b)
{
    return std::abs(a - b) <
           std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8.0f * std::numeric_limits<float>::epsilon());
}

// Else it must be held, as a minigun.
bool IsTapEnough(const IRangeWeapon& weapon)
{
    return weapon.throwUpDelay < LongestTap && weapon.weaponType != WeaponType::Kinetic;
}
}

void PlayerShootManager::Describe(Fields& fields)
{
    shots.Describe(fields);
}

void PlayerShootManager::PostResolved()
{
    shots.Prepare();
    kineticGrab.emplace(*cameraManager, *playerManager, *soundManager, *statusEffectManager, *universalDialer,
                        *shots.rays);
    TakeWeapon(inventoryManager->GetCurrentWeapon());
    TakeMuzzle();

    // The weapon comes first and its model after it: the player's manager, who brings the model, listened before.
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(this, &PlayerShootManager::OnWeaponChanged);
    playerManager->AddListener<PlayerChangeWeaponModelEvent>(this, &PlayerShootManager::OnWeaponModelChanged);
    playerManager->AddListener<PlayerPresenterChangeEvent>(this, &PlayerShootManager::OnPresenterChanged);
    inputManager->SubscribeToInputEvent(InputType::Shoot, this, &PlayerShootManager::OnShootInput);
    inputManager->SubscribeToInputEvent(InputType::Fire2, this, &PlayerShootManager::OnFire2Input);
}

// What is held in hand

void PlayerShootManager::OnWeaponChanged(const InventoryEventParametrs& parametrs)
{
    if (!weaponSlots[0])
        shotInputs[0] = false; // the button was pressed for blows
    TakeWeapon(parametrs.weaponParametrs.newCurrentWeapon);
}

void PlayerShootManager::TakeWeapon(const IWeapon* weapon)
{
    EndLoops();
    handWeapon.rangeWeaponConfig = nullptr;
    const auto* rangeWeapon = dynamic_cast<const IRangeWeapon*>(weapon);
    if (weaponSlots[0] != &vehicleWeapons[0]) // which stays until the player gets out
        weaponSlots[0] = rangeWeapon ? &handWeapon : nullptr;
    if (!rangeWeapon)
        return;
    handWeapon.FillFields(*rangeWeapon, {});
    shots.subShootEffect = {};
    if (rangeWeapon->subShootVFXType != "None")
        shots.subShootEffect.Set(rangeWeapon->subShootVFXType,
                                 playerManager->GetCurrentPlayerPresenter().GetSubShootVFXPoint());
}

void PlayerShootManager::OnWeaponModelChanged(const PlayerEventParametrs& parametrs)
{
    SetHandMuzzle(parametrs.muzzleParametrs.newMuzzle);
}

void PlayerShootManager::TakeMuzzle()
{
    SetHandMuzzle(playerManager->GetCurrentPlayerPresenter().GetMuzzleTransform());
}

void PlayerShootManager::SetHandMuzzle(SceneObject* muzzle)
{
    handWeapon.muzzles.assign(muzzle ? 1 : 0, muzzle);

    // The model is another one, too.
    if (SceneObject* point = playerManager->GetCurrentPlayerPresenter().GetSubShootVFXPoint())
        if (handWeapon.rangeWeaponConfig && handWeapon.rangeWeaponConfig->subShootVFXType != "None")
            shots.subShootEffect.Set(handWeapon.rangeWeaponConfig->subShootVFXType, point);
}

// Weapons of vehicles

void PlayerShootManager::EquipSlotWeapon(const IWeapon* newSlotWeapon, const std::vector<SceneObject*>& muzzles,
                                         int slotNumber)
{
    if (slotNumber < 0 || slotNumber >= WeaponSlotsCount)
        return;
    EndLoops();
    weaponSlots[slotNumber] = nullptr;
    const auto* rangeWeapon = dynamic_cast<const IRangeWeapon*>(newSlotWeapon);
    if (!rangeWeapon)
        return;
    vehicleWeapons[slotNumber] = {};
    vehicleWeapons[slotNumber].FillFields(*rangeWeapon, muzzles);
    weaponSlots[slotNumber] = &vehicleWeapons[slotNumber];
}

void PlayerShootManager::UnequipAllVehicleSlotWeapon()
{
    shots.rays->maxAngles.reset();
    shots.isAimed = true;
    weaponSlots = {};
    TakeWeapon(inventoryManager->GetCurrentWeapon());
    TakeMuzzle();
}

// Input

void PlayerShootManager::OnInput(int slot, float value)
{
    const bool isHeld = value > 0.0f;
    shotInputsChanged[slot] = isHeld != shotInputs[slot];
    shotInputs[slot] = isHeld;
    if (!isHeld || !shotInputsChanged[slot])
        return;
    if (WeaponStuff* stuff = weaponSlots[slot]; stuff && IsTapEnough(*stuff->rangeWeaponConfig))
        stuff->tapEnd = Time::UnscaledNow() + LongestTap;
    inventoryManager->PutAwayEmptyGun();
}

// Each frame and physics step

void PlayerShootManager::Frame()
{
    for (WeaponStuff* weapon : weaponSlots)
        if (weapon)
            weapon->isUp = weapon->throwUpDelayTimer > 0.0f;

    const WeaponStuff* stuff = weaponSlots[0];
    const float scatter =
        stuff ? ShootUtils::GetScatterValue(*stuff->rangeWeaponConfig, stuff->TimeSinceLastShot()) : 0.0f;
    if (IsApproximately(scatter, lastScatterValue))
        return;
    defaultUIController->SetCrosshairScatter(scatter * CrosshairScatterMultiplier);
    lastScatterValue = scatter;
}

void PlayerShootManager::PhysicsStep()
{
    ProcessShooting();
    shots.ProceedProjectiles();
}

void PlayerShootManager::ProcessShooting()
{
    if (inventoryManager->IsAvailableToShoot())
    {
        for (int slot = 0; slot < WeaponSlotsCount; ++slot)
            if (weaponSlots[slot])
                ProcessSlot(slot);
        return;
    }
    EndLoops();
    for (int slot = 0; slot < WeaponSlotsCount; ++slot)
        if (weaponSlots[slot] && !shotInputs[slot])
            weaponSlots[slot]->needShoot = false;
}

void PlayerShootManager::ProcessSlot(int slot)
{
    WeaponStuff& stuff = *weaponSlots[slot];
    const WeaponType type = stuff.rangeWeaponConfig->weaponType;
    stuff.needShoot = shotInputs[slot] || Time::UnscaledNow() < stuff.tapEnd;
    if (!stuff.needShoot)
    {
        stuff.throwUpDelayTimer = 0.0f;
        if (type == WeaponType::Kinetic)
            kineticGrab->Throw(stuff, shotInputsChanged[slot]);
        else if (type == WeaponType::Thrower)
            shots.StopThrowerSound();
        return;
    }
    if (!CanFire(*stuff.rangeWeaponConfig))
    {
        stuff.throwUpDelayTimer = 0.0f; // he throws it up once he can
        return EndLoops();
    }
    stuff.throwUpDelayTimer += Time::Delta();
    if (!stuff.isUp || stuff.throwUpDelayTimer < stuff.rangeWeaponConfig->throwUpDelay || IsCoolingDown(stuff))
        return;

    // The last grenade takes its weapon along.
    const float alarmRange = stuff.rangeWeaponConfig->alarmRange;
    const size_t muzzles = stuff.muzzles.size();
    stuff.tapEnd = 0.0;
    stuff.coolDown.Start(ShootUtils::GetAttackDelay(*stuff.rangeWeaponConfig));
    MakeShot(stuff, shotInputsChanged[slot]);
    for (size_t i = 0; i < muzzles; ++i)
        inventoryManager->DecreaseAmmo();
    if (type != WeaponType::Kinetic)
        MakeCriminal(alarmRange, muzzles);
}

bool PlayerShootManager::CanFire(const IRangeWeapon& weapon) const
{
    if (!playerManager->IsAlive() || !actorProcessor->CurrentActorCanShoot())
        return false;
    if (weapon.canShootUnderwater)
        return true;
    const WaterInteractionType water = waterManager->GetWaterInteractionType(playerManager->GetPlayerPosition());
    return water != WaterInteractionType::Swiming && water != WaterInteractionType::Underwater;
}

bool PlayerShootManager::IsCoolingDown(const WeaponStuff& stuff) const
{
    return stuff.rangeWeaponConfig->weaponType != WeaponType::Kinetic && !stuff.coolDown.IsOver();
}

void PlayerShootManager::Shoot(WeaponStuff& stuffForShoot)
{
    bool inputChanged = false;
    const IRangeWeapon& weapon = *stuffForShoot.rangeWeaponConfig;
    MakeShot(stuffForShoot, inputChanged);
    if (weapon.weaponType != WeaponType::Kinetic)
        MakeCriminal(weapon.alarmRange, stuffForShoot.muzzles.size());
}

void PlayerShootManager::MakeShot(WeaponStuff& stuff, bool& inputChanged)
{
    if (stuff.rangeWeaponConfig->weaponType == WeaponType::Kinetic)
        kineticGrab->Shoot(stuff, inputChanged);
    else
        shots.Make(stuff);
    stuff.needShoot = false;
}

void PlayerShootManager::MakeCriminal(float alarmRange, size_t muzzles)
{
    const Vector3 position = playerManager->GetPlayerPosition();
    for (size_t i = 0; i < muzzles; ++i)
        policeManager->PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, position);
    battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerShoot, position,
                                       IsApproximately(alarmRange, 0.0f) ? PlayerShootHitBfRadius : alarmRange);
}

// What goes on between two shots
void PlayerShootManager::EndLoops()
{
    shots.StopThrowerSound();
    if (kineticGrab->IsHolding())
        kineticGrab->Stop();
}
