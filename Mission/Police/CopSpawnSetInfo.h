#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

#include <string>
#include <vector>

class CarForSpawn;
class IDatabaseManager;

// What the police send after somebody with so many stars.
class CopSpawnSetInfo final : public Asset, public IInfo
{
public:
    // The set of each number of stars, from 0 to the most. A number without its own has the one of the next lower;
    // below the first nobody is sent.
    static std::vector<const CopSpawnSetInfo*> ByStars(const IDatabaseManager& databaseManager, int maxStars);

    const std::string& GetName() const override { return id; }

    void Describe(Fields& fields) override;

    std::string id;
    int stars = 0;
    float spawnCopChance = 0.0f; // 0..1; of a new car of the traffic, or a new pedestrian, to be of the police
    std::vector<CarForSpawn*> spawnCars;
    std::vector<std::string> spawnPedestrians; // keys of characters
    int smartCopMaxCount = 0;                  // so many pursue at once

    // None come once as many are there. The delays are seconds from one to the next.
    std::vector<CarForSpawn*> spawnHelicopters;
    int helicoptersMaxCount = 0;
    float helicopterSpawnDelay = 60.0f;
    std::vector<CarForSpawn*> spawnTanks;
    int tanksMaxCount = 0;
    float tankSpawnDelay = 40.0f;
};
