#include "Mission/District/LocationDistricts.h"

#include "Common/Database/Database.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Objects/Scene.h"
#include "Global/LoadScene/ScenesDatabase.h"

static const AssetClass<LocationDistricts> assetClass{"LocationDistricts"};
static const AssetClass<Database<LocationDistricts>> databaseClass{"DistrictDatabase"};

namespace
{
class LocationNames final : public NameKind
{
public:
    bool IsKnown() const override { return Assets::FindLoaded<ScenesDatabase>(); }
    bool Has(std::string_view name) const override
    {
        // One that is downloaded is only listed.
        return Scenes::Exists(std::string(name)) || Assets::FindLoaded<ScenesDatabase>()->GetSceneContainerByName(name);
    }
    std::string Title() const override { return "location"; }
};
const LocationNames locationNames;
}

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

bool ReadField(const DataValue& value, SectorSpawns& field, DataReader& reader)
{
    const auto add = [](void* list, const DataValue& sector, DataReader& entry)
    { FieldTypeOf<SectorSpawn>().Read(sector, &static_cast<SectorSpawns*>(list)->emplace_back(), entry); };
    const auto emptyLast = [](void* list) { static_cast<SectorSpawns*>(list)->back() = {}; };
    reader.ReadEntries(value, {&field, add, emptyLast});
    return value.IsList();
}

void LocationDistricts::Describe(Fields& fields)
{
    fields("locationName", locationName, locationNames);
    fields("spawnDistributionBySector", spawnDistributionBySector);
}

static void CheckLocationDistricts(const LocationDistricts& districts, AssetFaults& faults)
{
    faults.RequireSet("locationName", districts.locationName);
}
static const AssetCheck<LocationDistricts> locationDistrictsCheck{CheckLocationDistricts};
