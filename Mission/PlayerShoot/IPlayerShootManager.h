#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Maths/Shapes.h"
#include "Mission/PlayerShoot/ShotResult.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <string>
#include <vector>

class IRangeWeapon;
class IWeapon;
class SceneObject;
struct LayerMask;
struct WeaponStuff;

class PlayerShootEvent : public BaseEvent
{
};

struct PlayerShootEventParametrs
{
    Vector3 hitPosition;
    int recoilForce = 0;
    const IRangeWeapon* weapon = nullptr; // not always the one in hand
};

// What the player's weapons do when they are fired.
class IPlayerShootManager : public virtual IBean, public IEventController<PlayerShootEvent, PlayerShootEventParametrs>
{
public:
    virtual bool IsShooting() const = 0;

    // From now on shots leave within these angles, in radians.
    virtual void SetBoundAngels(float xMaxAngle, float yMaxAngle) = 0;

    // From now on shots start outside a box around the player, as the player is turned.
    virtual void SetBoundVolume(const Bounds& innerShooterBounds) = 0;
    virtual void ResetBoundVolume() = 0;

    // Whether shots go where the camera aims.
    virtual void SetAimShoot(bool stat) = 0;

    // The weapons of a vehicle, in slots 0 and 1. Each shot leaves from every muzzle.
    virtual void EquipSlotWeapon(const IWeapon* newSlotWeapon, const std::vector<SceneObject*>& muzzles,
                                 int slotNumber) = 0;
    virtual void UnequipAllVehicleSlotWeapon() = 0;

    // Once, whatever the time and the ammunition.
    virtual void Shoot(WeaponStuff& stuffForShoot) = 0;

    // Where a shot would end.
    virtual ShotResult MakePreshot(const Vector3& fromPosition, const Vector3& toDirection, bool useRaycastOffset) = 0;
};

// What all shooters share.
class IShootParametrs : public virtual IBean
{
public:
    // The effect of a shot on scenery.
    virtual const std::string& GetEnvironmentEffect(DamageType damageType) const = 0;
    virtual LayerMask GetShootLayerMask() const = 0;
};
