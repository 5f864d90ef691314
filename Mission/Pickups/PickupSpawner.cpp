#include "Mission/Pickups/PickupSpawner.h"

#include "Common/Database/ContentNames.h"

static const ComponentClass<PickupSpawner> componentClass{"PickupSpawner"};
static const ComponentClass<PickupSpawnerHelper> helperClass{"PickupSpawnerHelper"};

void PickupSpawner::Describe(Fields& fields)
{
    fields("respawnTime", respawnTime)("amount", amount)("pickupName", pickupName, ContentNames::Pickup);
}

void PickupSpawnerHelper::Describe(Fields& fields)
{
    fields("pickupSpawners", pickupSpawners);
}
