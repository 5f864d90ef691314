#include "Mission/District/LocationDistricts.h"

#include "Common/Database/Database.h"

static const AssetClass<LocationDistricts> assetClass{"LocationDistricts"};
static const AssetClass<Database<LocationDistricts>> databaseClass{"DistrictDatabase"};

// The last one when the chances don't reach the value.
template <class Entry>
static const Entry* Choose(const std::vector<Entry>& entries, float randomValue)
{
    float sum = 0.0f;
    for (const Entry& entry : entries)
    {
        sum += entry.chance;
        if (randomValue < sum)
            return &entry;
    }
    return entries.empty() ? nullptr : &entries.back();
}

const std::string& SectorSpawn::GetRandomNpc(float randomValue) const
{
    static const std::string none;
    const NPCWithChance* chosen = Choose(npcDistribution, randomValue);
    return chosen ? chosen->npcId : none;
}

const CarForSpawn* SectorSpawn::GetRandomCar(float randomValue) const
{
    const CarWithChance* chosen = Choose(carDistribution, randomValue);
    return chosen ? chosen->carForSpawn : nullptr;
}

void LocationDistricts::Describe(Fields& fields)
{
    fields("locationName", locationName)("spawnDistributionBySector", spawnDistributionBySector);
}
