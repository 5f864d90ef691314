#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/UniversalDialing/IDialableManager.h"

#include <functional>
#include <string_view>

class Collider;
class PickupInfo;

// Things to pick up, by their catalogue names. The operations that make one return its ID, -1 for a piece
// of a full collection and for what the catalogue has lost.
class IPickupManager : public virtual IBean, public virtual ICheckID
{
public:
    using PickupCallback = std::function<void(const PickupInfo&, int id)>;

    // Comes only once.
    virtual int CreatePickupNonConsumable(std::string_view pickupName, int amount, const Vector3& pos,
                                          const Quaternion& rot, bool destroyIfOutVisibleRange,
                                          PickupCallback pickupCallback = nullptr) = 0;

    // Comes back after some seconds.
    virtual int CreatePickupConsumable(std::string_view pickupName, int amount, const Vector3& pos,
                                       const Quaternion& rot, float respawnTime, bool destroyIfOutVisibleRange,
                                       PickupCallback pickupCallback = nullptr) = 0;

    // Thrown; lies where it lands.
    virtual int CreatePickupFlyOut(std::string_view pickupName, int amount, const Vector3& pos,
                                   bool destroyIfOutVisibleRange, const Vector3& velocity, Collider* ignoredCollider,
                                   PickupCallback pickupCallback = nullptr) = 0;

    // On the ground beside somebody who drops something, on his side of any wall. Swimmers' things stay where they are.
    virtual Vector3 FindDropPlace(const Vector3& owner, const Vector3& offset) const = 0;

    virtual bool RemovePickup(int id) = 0;

    // Told by what was thrown.
    virtual void FlyOutLanded(int id, const Vector3& pos) = 0;
};
