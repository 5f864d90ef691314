#include "Mission/TrafficManager/CarForSpawn.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Data/AssetCheck.h"

static const AssetClass<CarForSpawn> assetClass{"CarForSpawn"};

void CarForSpawn::Describe(Fields& fields)
{
    fields("vehicleName", vehicleName, ContentNames::Vehicle)("npcName", npcName, ContentNames::Person)(
        "isAbleToSpawnPassenger", isAbleToSpawnPassenger);
}

static void CheckCarForSpawn(const CarForSpawn& car, AssetFaults& faults)
{
    faults.RequireSet("vehicleName", car.vehicleName);
}
static const AssetCheck<CarForSpawn> carForSpawnCheck{CheckCarForSpawn};
