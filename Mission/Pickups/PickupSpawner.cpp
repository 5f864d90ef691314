#include "Mission/Pickups/PickupSpawner.h"

static const ComponentClass<PickupSpawner> componentClass{"PickupSpawner"};
static const ComponentClass<PickupSpawnerHelper> helperClass{"PickupSpawnerHelper"};

void PickupSpawner::Describe(Fields& fields)
{
    fields("respawnTime", respawnTime)("amount", amount)("pickupName", pickupName);
}

void PickupSpawnerHelper::Describe(Fields& fields)
{
    fields("pickupSpawners", pickupSpawners);
}
