/*
 * Refuses every request for a pickup and knows none by ID. Nothing is kept between calls, so there
 * is nothing to remove either.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Pickups/IPickupManager.h"

// Nobody drops anything.
class StandinPickupManager final : public Component, public IPickupManager
{
public:
    bool IsContainsParentId(int) const override { return false; }
    bool GetChildrensIds(int, std::vector<int>&) const override { return false; }
    bool IsContainsChildId(int) const override { return false; }
    // All three ways of creating one answer -1 in place of an ID. The callback is neither stored
    // nor called, so a caller must not wait for it.
    int CreatePickupNonConsumable(std::string_view, int, const Vector3&, const Quaternion&, bool,
                                  PickupCallback) override
    {
        return -1;
    }
    int CreatePickupConsumable(std::string_view, int, const Vector3&, const Quaternion&, float, bool,
                               PickupCallback) override
    {
        return -1;
    }
    int CreatePickupFlyOut(std::string_view, int, const Vector3&, bool, const Vector3&, Collider*,
                           PickupCallback) override
    {
        return -1;
    }
    // False for every ID, as no pickup was ever made.
    bool RemovePickup(int) override { return false; }
    void FlyOutLanded(int, const Vector3&) override {}
};
static const ComponentClass<StandinPickupManager> componentClass{"PickupManager", Singleton};
