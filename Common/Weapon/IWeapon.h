#pragma once

#include "Common/Weapon/WeaponIKSettings.h"
#include "Common/Weapon/WeaponType.h"
#include "Engine/Data/Fields.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

class AnimatorOverrideController;
class Projectile;
class Sprite;
class WeaponModelHelper;

// What every fighter asks of a weapon, be it an entry of the catalogue, the player's weapon with all its improvements,
// or that of a character.
class IWeapon
{
public:
    virtual ~IWeapon() = default;

    WeaponType weaponType = WeaponType::Melee;
    Ref<WeaponModelHelper> gameplayModelPrefab; // the model in the hand
    float damage = 0.0f;                        // of a hit, or of a whole shot
    float equilibriumDamage = 0.0f;             // to balance
    int critChance = 0;                         // percent
    float critRate = 1.0f;                      // times the damage, for critical hits
    Sprite* weaponIcon = nullptr;
    AnimatorOverrideController* animatorOverrideControllerForPlayer = nullptr;
    DamageType damageType = DamageType::Simple;
    bool canShootUnderwater = false;
    bool canShootFromCar = false;
    bool isHideDuringRunning = false; // not seen in the hand then

protected:
    IWeapon() = default;
    IWeapon(const IWeapon&) = default;
    IWeapon& operator=(const IWeapon&) = default;
};

class IRangeWeapon : public virtual IWeapon
{
public:
    std::string ammoType;      // the ammunition's item key
    float fireRate = 0.0f;     // shots a second
    float stability = 0.0f;    // more of it, less scatter
    int cartridgeClipSize = 0; // rounds
    float reloadSpeed = 0.0f;  // clips a second
    float maxRange = 0.0f;     // metres with full damage
    std::string shootSound;    // a sound's key, as the next
    std::string rechargeSound;
    std::string tracerType; // an effect's key, as the next two
    std::string muzzleFireType;
    std::string subShootVFXType;      // with each shot
    float rangeModifier = 0.0f;       // times the damage for each further maxRange
    float startScatter = 0.0f;        // at rest
    int bulletsCount = 1;             // in each shot; they share its damage
    float scatterRecoveryTime = 0.0f; // seconds
    float alarmRange = 5.0f;          // metres within which a shot is heard
    float throwUpDelay = 0.0f;        // seconds from the input to the first shot
    int explosiveBulletChance = 0;    // percent
    int ricochetCount = 0;
    int chainShotCount = 0;      // further targets of a bullet
    float chainShotRange = 0.0f; // metres to the next of them
    ExplosionType explosiveBulletType = ExplosionType::HeavyImpactBullet;
    std::string statusEffectType;          // a status effect's key
    float overlayEffectByDistance = -1.0f; // metres around the player within which everybody gets the status effect
    WeaponIKSettings weaponIKSettings;
    int recoilForce = 0;
    Ref<Projectile> projectilePrefab;
    bool isConsumableWeapon = false; // the last one thrown is gone
    float forceAimDeviation = -1.0f; // degrees from the muzzle that a shot may leave at

    // Rounds in the clip.
    mutable int cartridgeAmmo = 0;

protected:
    IRangeWeapon() = default;
    IRangeWeapon(const IRangeWeapon&) = default;
    IRangeWeapon& operator=(const IRangeWeapon&) = default;
};

class IGrenadeWeapon : public virtual IRangeWeapon
{
public:
    GrenadeType grenadeType = GrenadeType::Usual;

protected:
    IGrenadeWeapon() = default;
    IGrenadeWeapon(const IGrenadeWeapon&) = default;
    IGrenadeWeapon& operator=(const IGrenadeWeapon&) = default;
};

class IKineticWeapon : public virtual IRangeWeapon
{
public:
    std::string holdSound; // a sound's key

protected:
    IKineticWeapon() = default;
    IKineticWeapon(const IKineticWeapon&) = default;
    IKineticWeapon& operator=(const IKineticWeapon&) = default;
};
