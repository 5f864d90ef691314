#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"

#include <string_view>
#include <vector>

class IWeapon;
class SceneObject;
class WeaponInfo;

class InventoryEvent : public BaseEvent
{
};
class ChangeCurrentWeaponEvent : public InventoryEvent
{
};
class ChangeAmmoCountEvent : public InventoryEvent
{
};
class StartReloadEvent : public InventoryEvent
{
};
class EndReloadEvent : public InventoryEvent
{
};

struct WeaponEventParametrs
{
    const IWeapon* newCurrentWeapon = nullptr;
};

struct AmmoEventParametrs
{
    int currentAmmoCount = 0; // in the clip
    int totalAmmoCount = 0;   // carried besides
};

// Filled when the weapon or its ammunition changes.
struct InventoryEventParametrs
{
    WeaponEventParametrs weaponParametrs;
    AmmoEventParametrs ammoParametrs;
};

struct PlayerWeaponAmmo
{
    int totalAmmo = 0;
    int cartridgeAmmo = 0;
};

// The weapons that the player carries, and the one in hand. Counts are 999 with infinite ammunition.
class IInventoryManager : public virtual IBean, public IEventController<InventoryEvent, InventoryEventParametrs>
{
public:
    // Starts to reload when the clip is empty.
    virtual bool IsAvailableToShoot() = 0;

    // The weapon in hand, with all that improves it, and its entry in the catalogue.
    virtual const IWeapon* GetCurrentWeapon() const = 0;
    virtual const WeaponInfo* GetCurrentWeaponInfo() const = 0;

    // For one shot.
    virtual void DecreaseAmmo() = 0;

    virtual bool CanChangeWeapon() const = 0;
    virtual bool WeaponIsReloading() const = 0;

    // Another weapon in hand: by its index among the equipped ones, or the next one on a side.
    virtual void ReplaceWeapon(int weaponIndex) = 0;
    virtual void SwitchWeapon(bool toRight) = 0;

    // Whoever pulls the trigger without a round left goes on with his first weapon, the fists, until he gets some.
    virtual void PutAwayEmptyGun() = 0;

    // The gun without a round left, in hand or put away, if any.
    virtual const WeaponInfo* GetEmptyGun() const = 0;

    virtual int GetTotalAmmo() const = 0;
    virtual int GetLoadedAmmo() const = 0;

    // Only the weapon in hand while it cannot be changed.
    virtual std::vector<const WeaponInfo*> GetEquippedWeapons() const = 0;
    virtual const WeaponInfo* GetEquippedWeapon() const = 0;

    // False for a weapon without ammunition.
    virtual bool GetWeaponAmmo(int index, PlayerWeaponAmmo& ammo) const = 0;

    // A quest's weapon in place of all others.
    virtual void UnequipQuestWeapon() = 0;
    virtual void EquipQuestWeapon(std::string_view nameWeapon) = 0;

    // Slot 0 or 1.
    virtual void EquipVehicleWeapon(std::string_view nameWeapon, const std::vector<SceneObject*>& muzzles,
                                    int slotNumber) = 0;
    virtual void UnequipVehicleWeapon() = 0;

    virtual void ToggleInfinityAmmo(bool status) = 0;

    // Uses an item that the player doesn't have to have.
    virtual void UseExtraUsable(std::string_view usableId) = 0;

    virtual void StartReloading() = 0;
    virtual void SetInfinityAmmo(bool hasInfinityAmmo) = 0;
};
