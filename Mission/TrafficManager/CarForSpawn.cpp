#include "Mission/TrafficManager/CarForSpawn.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<CarForSpawn> assetClass{"CarForSpawn"};

void CarForSpawn::Describe(Fields& fields)
{
    fields("vehicleName", vehicleName, ContentNames::Vehicle)("npcName", npcName, ContentNames::Person)(
        "isAbleToSpawnPassenger", isAbleToSpawnPassenger);
}
