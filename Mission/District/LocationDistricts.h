#pragma once

#include "Common/Database/ContentNames.h"
#include "Common/Database/IInfo.h"
#include "Mission/TrafficManager/CarForSpawn.h"

#include <string>
#include <vector>

// Who walks and drives in one sector. The chances of each list add up to 1.
struct SectorSpawn
{
    struct NPCWithChance
    {
        std::string npcId;
        float chance = 0.0f;

        void Describe(Fields& fields) { fields("npcId", npcId, ContentNames::Person)("chance", chance); }
    };

    struct CarWithChance
    {
        CarForSpawn* carForSpawn = nullptr;
        float chance = 0.0f;

        void Describe(Fields& fields) { fields("carForSpawn", carForSpawn)("chance", chance); }
    };

    // By a value of 0..1. Empty, or none, without anybody to choose from.
    const std::string& GetRandomNpc(float randomValue) const;
    const CarForSpawn* GetRandomCar(float randomValue) const;

    void Describe(Fields& fields)
    {
        fields.Entries("npcDistribution", npcDistribution).Entries("carDistribution", carDistribution);
    }

    std::vector<NPCWithChance> npcDistribution;
    std::vector<CarWithChance> carDistribution;
};

// A wrong one is told and stays empty, so that those after it keep their numbers.
struct SectorSpawns : std::vector<SectorSpawn>
{
};
bool ReadField(const DataValue& value, SectorSpawns& field, DataReader& reader);

// The sectors of a location, by their ID.
class LocationDistricts final : public Asset, public IInfo
{
public:
    static constexpr const char* DistrictNamePrefix = "District";

    const std::string& GetName() const override { return name; }

    void Describe(Fields& fields) override;
    void Loaded() override { name = DistrictNamePrefix + locationName; }

    std::string locationName;
    SectorSpawns spawnDistributionBySector;

private:
    std::string name;
};
