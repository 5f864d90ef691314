#pragma once

#include "Engine/Maths/Quaternion.h"

#include <memory>
#include <span>
#include <string>

class IDatabaseManager;
class IRuntimeGeneratorID;
class RandomGenerator;
class VehicleInfo;
class VehicleStatus;

// The records of vehicles that come into the world.
namespace NewVehicle
{
// Of the class for this kind, still empty.
std::shared_ptr<VehicleStatus> Make(const VehicleInfo& info);

// Sound, and painted in one of its colours.
void Fill(VehicleStatus& status, const VehicleInfo& info, const Vector3& position, const Quaternion& rotation,
          const IDatabaseManager& databaseManager, IRuntimeGeneratorID& runtimeGeneratorID, RandomGenerator& random);

// The driver first. False, and nobody, when one of them is unknown.
bool AddCrew(VehicleStatus& status, std::span<const std::string> npcNames, const IDatabaseManager& databaseManager,
             IRuntimeGeneratorID& runtimeGeneratorID);
}
