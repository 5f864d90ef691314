#include "Mission/TrafficManager/CarForSpawn.h"

static const AssetClass<CarForSpawn> assetClass{"CarForSpawn"};

void CarForSpawn::Describe(Fields& fields)
{
    fields("vehicleName", vehicleName)("npcName", npcName)("isAbleToSpawnPassenger", isAbleToSpawnPassenger);
}
