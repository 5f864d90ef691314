/*
 * Fires a chosen weapon at a target and adds up the hits and damage that arrive. SetCurrentWeapon
 * has to come first: it places model and target and prepares the weapon, for a player by
 * calculating and equipping it, for a character by filling npcWeapon. StartShoot sets the limits,
 * PhysicsStep checks them and fires for a character, and Hit and Explode collect into result. That
 * result lasts from one run to the next until ResetResult, and the hit limit is compared with its
 * total.
 */
#include "Mission/ShootingRange/ShootingRangeManager.h"

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/Database/ContentNames.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/Stats/StatTypeInfo.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Time.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Inventory/WeaponCalculation.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/UniversalDialing/UniversalDialer.h"

#include <algorithm>
#include <limits>

static const ComponentClass<ShootingRangeManager> componentClass{"ShootingRangeManager"};

namespace
{
constexpr int ShooterId = -10; // of the character that shoots
constexpr float Height = 1.5f; // metres, of the muzzle

template <class T>
T& Bean()
{
    return SceneContext::Instance().GetBean<T>();
}

template <class T>
T& GlobalBean()
{
    return GlobalContext::Instance().GetBean<T>();
}
}

void LeveledStat::Describe(Fields& fields)
{
    fields("statName", statName, ContentNames::Stat)("value", value);
}

void ShootingRangeManager::Created()
{
    // The box is 1 m deep, which PlaceWeapon allows for with half a metre.
    Object().Add<BoxCollider>().SetSize({40.0f, 40.0f, 1.0f});
    defaultMuzzle = &SceneObject::Create("DefaultMuzzle");
    dynamic_cast<UniversalDialer&>(Bean<IUniversalDialer>()).Add(*this);
}

int ShootingRangeManager::ID() const
{
    return -1000000 - Object().InstanceId();
}

// Weapon

void ShootingRangeManager::SetCurrentWeapon(const IWeapon& weapon, OwnerWeaponType owner)
{
    // Must come before weaponOwnerType changes, since the old owner decides whether the shoot
    // input has to be released.
    StopShoot();
    if (placedWeaponModel)
        placedWeaponModel->Destroy();
    placedWeaponModel = nullptr;
    currentWeapon = &weapon;
    weaponOwnerType = owner;
    if (weapon.gameplayModelPrefab)
        placedWeaponModel = &SceneObject::Copy(weapon.gameplayModelPrefab->Object());
    PlaceWeapon();

    const auto* info = dynamic_cast<const WeaponInfo*>(&weapon);
    if (owner == OwnerWeaponType::NPC || !info)
    {
        npcWeapon = {};
        npcWeapon.weapon = &weapon;
        npcWeapon.existingAmmo = npcWeapon.cartridgeAmmo = std::numeric_limits<int>::max();
        return;
    }
    // Takes the levels as they are now, so a later change of leveledStats has an effect only when
    // a weapon is set again.
    std::unique_ptr<ResultingWeapon> calculated =
        CalculateWeapon(*info, [this](const std::string& stat) { return ValueOf(stat); });
    auto& shooting = Bean<IPlayerShootManager>();
    Bean<IInventoryManager>().SetInfinityAmmo(true);
    shooting.EquipSlotWeapon(calculated.get(), {&Muzzle()}, 0);
    shooting.SetAimShoot(false);
    // The former weapon is freed only now, after the new one is equipped. The move doesn't change
    // the address that was passed above.
    playerWeapon = std::move(calculated);
}

const IWeapon* ShootingRangeManager::GetResultingWeapon() const
{
    return weaponOwnerType == OwnerWeaponType::NPC ? currentWeapon : playerWeapon.get();
}

// The level isn't the value itself: the curve of the stat is evaluated at it. A stat that isn't
// listed yet is added with level 0, and one that the database doesn't know yields 0.
float ShootingRangeManager::ValueOf(const std::string& stat)
{
    if (std::ranges::count(leveledStats, stat, &LeveledStat::statName) == 0)
        leveledStats.push_back({stat});
    const int level = std::ranges::find(leveledStats, stat, &LeveledStat::statName)->value;
    const auto* type = GlobalBean<IDatabaseManager>().FindInfo<StatTypeInfo>(stat);
    return type ? type->valueCurve.Evaluate(static_cast<float>(level)) : 0.0f;
}

SceneObject& ShootingRangeManager::Muzzle() const
{
    const auto* helper = placedWeaponModel ? placedWeaponModel->Get<WeaponModelHelper>() : nullptr;
    return helper && helper->weaponMuzzle ? *helper->weaponMuzzle : *defaultMuzzle;
}

// The muzzle stands before the player, and the target so much farther.
void ShootingRangeManager::PlaceWeapon()
{
    const SceneObject& player = Bean<IPlayerManager>().GetPlayerTransform();
    const Vector3 place = player.Position() + player.Forward() + Vector3::Up * Height;
    // Posed even if there is a model, because Muzzle falls back to it when the model names no
    // muzzle.
    defaultMuzzle->SetPose(place, player.Rotation());
    if (placedWeaponModel)
    {
        placedWeaponModel->SetPose(place, player.Rotation());
        // Shifts the model so that its muzzle and not its origin ends at place. With place (0,
        // 1.5, 1) and the muzzle at (0, 1.6, 1.4), the model goes to (0, 1.4, 0.6).
        placedWeaponModel->SetPosition(place * 2.0f - Muzzle().Position());
    }
    // Half the depth of the box is added, so that its front is exactly range away: for 10 m the
    // centre lies at 10.5 m.
    Object().SetPose(place + player.Forward() * (range + 0.5f), player.Rotation());
}

// Shooting

void ShootingRangeManager::StartShoot(float shootTime, bool shootCartridge, int shootCount)
{
    const auto* weapon = dynamic_cast<const IRangeWeapon*>(GetResultingWeapon());
    if (!weapon || weapon->weaponType == WeaponType::Kinetic || weapon->weaponType == WeaponType::Grenade)
        return;
    isShooting = true;
    targetShootingTime = shootTime;
    targetShootCount = shootCartridge ? weapon->cartridgeClipSize : shootCount;
    result.startTime = Time::Now();
    result.stopTime = -1.0;
    if (weaponOwnerType != OwnerWeaponType::NPC)
        GlobalBean<IInputManager>().RaiseInputEvent(InputType::Shoot, 1.0f);
}

void ShootingRangeManager::StopShoot()
{
    if (!isShooting)
        return;
    isShooting = false;
    result.stopTime = Time::Now();
    if (weaponOwnerType != OwnerWeaponType::NPC)
        GlobalBean<IInputManager>().RaiseInputEvent(InputType::Shoot, 0.0f);
}

void ShootingRangeManager::PhysicsStep()
{
    if (!isShooting)
        return;
    // A negative limit is off; with both off, the shooting lasts until StopShoot is called.
    const bool isTimeOver = targetShootingTime >= 0.0f && GetShootTime() >= targetShootingTime;
    // Hits are compared, not shots: one shot of 6 pellets can add 6 and go past the limit.
    const bool isCountReached = targetShootCount >= 0 && result.hits >= targetShootCount;
    if (isTimeOver || isCountReached)
        StopShoot();
    else if (weaponOwnerType == OwnerWeaponType::NPC)
        ShootAsNPC();
}

void ShootingRangeManager::ShootAsNPC()
{
    auto& shooting = Bean<INPCShootManager>();
    if (!shooting.IsAvailableToShoot(npcWeapon))
        return;
    SceneObject& muzzle = Muzzle();
    const Vector3 target = muzzle.Position() + muzzle.Forward() * range;
    if (currentWeapon->weaponType == WeaponType::Projectile)
        shooting.ShootProjectile(ShooterId, npcWeapon, muzzle, muzzle.Position(), target, {});
    else
        shooting.NPCShoot(ShooterId, npcWeapon, muzzle, muzzle.Position(), target - muzzle.Position());
}

// Results

void ShootingRangeManager::ResetResult()
{
    result = {};
}

float ShootingRangeManager::GetShootTime() const
{
    if (result.startTime < 0.0)
        return 0.0f;
    // During the shooting stopTime is -1 and the time runs on; afterwards a run from 12.0 to 14.5
    // stays at 2.5.
    return static_cast<float>((result.stopTime < 0.0 ? Time::Now() : result.stopTime) - result.startTime);
}

void ShootingRangeManager::Hit(const HitParams& hitParams)
{
    ++result.hits;
    result.damage += hitParams.damage;
    result.hitPositions.push_back(hitParams.hitPos);
}

// Leaves the hits alone, so explosions don't bring the shooting closer to its hit limit.
void ShootingRangeManager::Explode(int, int, const Vector3&, const Vector3&, float damage, DamageType, float, ForceMode)
{
    result.damage += damage;
}
