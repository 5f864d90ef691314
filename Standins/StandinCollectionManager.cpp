/*
 * Answers collection queries with nothing: no types, counts of zero, nothing collectable. Pickups
 * change no state, so these answers stay the same for the whole run.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Collections/ICollectionManager.h"

// There is nothing to collect.
class StandinCollectionManager final : public Component, public ICollectionManager
{
public:
    int GetCollectionsTypeCount() const override { return 0; }
    // Both outputs are written, so a caller may pass uninitialised variables and read 0 of 0.
    void GetCollectionsCountsByType(const CollectionInfo&, int& total, int& pickedUp) const override
    {
        total = pickedUp = 0;
    }
    void CollectionPickup(const PickupInfo&, int) override {}
    bool IsCollectableAndAvailable(const class CollectionPickup&) const override { return false; }
};
static const ComponentClass<StandinCollectionManager> componentClass{"CollectionManager", Singleton};
