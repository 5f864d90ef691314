#pragma once

#include "Engine/Data/Assets.h"

#include <string>
#include <vector>

// A vehicle with its crew, by their keys.
class CarForSpawn final : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::string vehicleName = "DefaultVehicle";
    std::vector<std::string> npcName{"DefaultNPC"}; // who may sit in it
    bool isAbleToSpawnPassenger = true;
};
