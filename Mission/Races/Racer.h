#pragma once

#include "Engine/Objects/SceneObject.h"

#include <string>
#include <vector>

// An opponent in a street race, placed below its task.
class Racer final : public Component
{
public:
    const std::string& VehicleName() const { return vehicleName; }
    const std::vector<std::string>& NpcNames() const { return npcNames; }
    const std::string& DriverName() const { return driverName; }
    SceneObject& SpawnPosition() const { return *spawnPosition; }
    bool HasSpawnPosition() const { return spawnPosition.Get(); }
    float SpeedLimit() const { return speedLimit; }

    void Describe(Fields& fields) override;

private:
    // Set by designers
    std::string vehicleName;
    std::vector<std::string> npcNames{"NPC/DefaultNPC"};
    std::string driverName;         // key of a text, shown in the results
    Ref<SceneObject> spawnPosition; // where the car stands at the start
    float speedLimit = 0.0f;        // metres a second; -1: as fast as its car usually drives, whoever lies behind
};
