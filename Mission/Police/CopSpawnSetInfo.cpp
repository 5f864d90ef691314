#include "Mission/Police/CopSpawnSetInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Log/Log.h"
#include "Mission/TrafficManager/CarForSpawn.h"

#include <algorithm>

static const AssetClass<CopSpawnSetInfo> assetClass{"CopSpawnSetInfo"};
static const AssetClass<Database<CopSpawnSetInfo>> databaseClass{"CopSpawnDatabase"};

void CopSpawnSetInfo::Describe(Fields& fields)
{
    fields("id", id)("stars", stars)("spawnCopChance", spawnCopChance)("spawnCars", spawnCars);
    fields("spawnPedestrians", spawnPedestrians, ContentNames::Person)("smartCopMaxCount", smartCopMaxCount);
    fields("spawnHelicopters", spawnHelicopters)("helicoptersMaxCount", helicoptersMaxCount);
    fields("helicopterSpawnDelay", helicopterSpawnDelay)("spawnTanks", spawnTanks)("tanksMaxCount", tanksMaxCount);
    fields("tankSpawnDelay", tankSpawnDelay);
}

// Without a crew a car can only park.
static void CheckCopSpawnSet(const CopSpawnSetInfo& set, AssetFaults& faults)
{
    for (const CarForSpawn* car : set.spawnCars)
        faults.RequireSet("spawnCars." + car->FileName() + ".npcName", car->npcName);
}
static const AssetCheck<CopSpawnSetInfo> copSpawnSetCheck{CheckCopSpawnSet};

std::vector<const CopSpawnSetInfo*> CopSpawnSetInfo::ByStars(const IDatabaseManager& databaseManager, int maxStars)
{
    std::vector<const CopSpawnSetInfo*> byStars(maxStars + 1);
    for (const CopSpawnSetInfo* set : databaseManager.GetAllInfoByType<CopSpawnSetInfo>())
        if (set->stars >= 0 && set->stars <= maxStars && !byStars[set->stars])
            byStars[set->stars] = set;
    static const CopSpawnSetInfo nobody; // without stars none need to come
    if (!byStars[0])
    {
        Log::Error("Cop spawn set for zero stars did not set");
        byStars[0] = &nobody;
    }
    for (int i = 1; i <= maxStars; ++i)
        if (!byStars[i])
            byStars[i] = byStars[i - 1];
    return byStars;
}
