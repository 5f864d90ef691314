#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"

// A place in the city where something lies again and again.
class PickupSpawner final : public Component
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    float respawnTime = 30.0f; // seconds after it was taken
    int amount = 10;
    std::string pickupName;
};

// Knows all spawners of its location.
class PickupSpawnerHelper final : public Component
{
public:
    void Describe(Fields& fields) override;

    std::vector<Ref<PickupSpawner>> pickupSpawners;
};
