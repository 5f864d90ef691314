#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/TrafficManager/TrafficRoads.h"

#include <string>
#include <vector>

class CopSpawnSetInfo;
class Fields;

// The police cars in those parts of the city that sleep. They are records only, and drive along the roads to where the
// player is sought.
class GhostPoliceCars
{
public:
    struct Settings
    {
        int maxGhostCops = 10;
        float spawnGhostCopsDelay = 5.0f;           // seconds from one try to the next
        float minDistanceBetweenGhostSpawn = 50.0f; // metres
        float moveSpeedGhost = 12.0f;               // metres a second

        void Describe(Fields& fields);
    };

    struct Car
    {
        int id = -1; // of its marks on the map
        std::string carName;
        std::vector<std::string> npcNames;
        Vector3 pos;
        Quaternion rot;
        const RoadPoint* nextRoadPoint = nullptr; // none at a dead end: it waits there
    };

    void Prepare(const IRoadManager& roadManager, const ISectorManager& sectorManager);

    // Not so in a fort or a canyon.
    bool HasStreets() const { return !sectorsWithSpawnPoints.empty(); }

    // Whether all streets lie elsewhere, as out at sea.
    bool AreStreetsFar(const std::vector<int>& activeSectors) const;

    // One try to bring another car, outside these sectors. It fails when the chosen place is taken.
    void TrySpawn(const CopSpawnSetInfo& set, const std::vector<int>& activeSectors, int id, const Settings& settings,
                  RandomGenerator& random);

    // Towards the target, as far as the roads lead there.
    void Move(Car& car, const Vector3& target, float distance, RandomGenerator& random) const;

    std::vector<Car> cars;

private:
    const RoadPoint* NextPoint(const RoadPoint& point, const Vector3& target, RandomGenerator& random) const;

    const IRoadManager* roads = nullptr;
    TrafficRoads spawnPoints;
    std::vector<int> sectorsWithSpawnPoints;
};
