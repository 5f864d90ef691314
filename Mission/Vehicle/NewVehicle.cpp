#include "Mission/Vehicle/NewVehicle.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/VehicleColors/VehicleColorsInfo.h"
#include "Engine/Maths/Random.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Vehicle/Aircraft/AircraftStatus.h"
#include "Mission/Vehicle/Helicopter/HelicopterStatus.h"
#include "Mission/Vehicle/Tank/TankStatus.h"
#include "Mission/Vehicle/VehicleInfo.h"

std::shared_ptr<VehicleStatus> NewVehicle::Make(const VehicleInfo& info)
{
    switch (info.prototype)
    {
    case VehiclePrototype::Tank:
        return std::make_shared<TankStatus>();
    case VehiclePrototype::Heli:
        return std::make_shared<HelicopterStatus>();
    case VehiclePrototype::Aircraft:
        return std::make_shared<AircraftStatus>();
    default:
        return std::make_shared<CarStatus>();
    }
}

void NewVehicle::Fill(VehicleStatus& status, const VehicleInfo& info, const Vector3& position,
                      const Quaternion& rotation, const IDatabaseManager& databaseManager,
                      IRuntimeGeneratorID& runtimeGeneratorID, RandomGenerator& random)
{
    status.vehicleID = runtimeGeneratorID.GetUniqueID();
    status.info = &info;
    status.currentHealth = static_cast<float>(info.defaultHealth);
    status.lastWorldPosition = position;
    status.lastWorldRotation = rotation;
    const auto paints = databaseManager.FindInfos<VehicleColorsInfo>(info.vehicleColors);
    if (!paints.empty())
        status.currentVehiclePalette = paints[random.Range(0, static_cast<int>(paints.size()))]->palette;
}

bool NewVehicle::AddCrew(VehicleStatus& status, std::span<const std::string> npcNames,
                         const IDatabaseManager& databaseManager, IRuntimeGeneratorID& runtimeGeneratorID)
{
    for (const std::string& name : npcNames)
        if (!databaseManager.FindInfo<NPCInfo>(name))
            return false;
    for (const std::string& name : npcNames)
    {
        const auto& info = databaseManager.GetInfo<NPCInfo>(name);
        status.npcStatus.push_back(std::make_shared<NPCStatus>(runtimeGeneratorID.GetUniqueID(), info, info.maxHealth));
    }
    return true;
}
