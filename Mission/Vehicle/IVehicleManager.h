#pragma once

#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/Common/ICheckDistance.h"
#include "Mission/Common/IForcedRemove.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/NPC/INPCHolder.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/DynamicObject/IDynamicObjectHolder.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

#include <memory>

class VehicleStatus;

// Whoever holds live vehicles. A vehicle goes from one to the next as its record; its ID stays.
class IVehicleManager : public virtual ICheckDistance,
                        public virtual ICollisionEnterManager,
                        public virtual IHitReceiverManager,
                        public virtual IExplodableManager,
                        public virtual IMeleeHitReceiverManager,
                        public virtual IDynamicObjectHolder,
                        public virtual IVoidZoneReactable,
                        public virtual IForcedRemove,
                        public virtual IStatusEffectReceiverManager,
                        public virtual INPCHolder
{
public:
    // Gives the vehicle away; none when it is not held.
    virtual std::shared_ptr<VehicleStatus> RemoveVehicleControl(int id) = 0;
    virtual void AddVehicleControl(std::shared_ptr<VehicleStatus> status) = 0;

    // Whether the vehicle may go when its sector is no longer active.
    virtual void SetCarRemovableInactiveSector(int id, bool removableInactiveSector) = 0;

    // False when it is not held.
    virtual bool GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const = 0;

    virtual bool IsPlayerCanGetInVehicle(int id) const = 0;
};
