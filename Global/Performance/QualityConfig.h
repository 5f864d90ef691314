#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Maths/Ranges.h"
#include "Global/Performance/ShaderLOD.h"

#include <string>

// One of the levels that players choose from.
class QualityConfig final : public Asset
{
public:
    void Describe(Fields& fields) override;

    // The engine's level, also what the limit of a device is compared with.
    int vessaQualitySettingsIndex = 0;
    std::string titleKey = "localizationKey";
    std::string analyticKey = "analyticKey";
    float farClipPlane = 200.0f; // metres
    ShaderLOD maxShaderLOD = ShaderLOD::LOW;

    int maxParkingCarCount = 5;
    int maxMovingCarCount = 5;
    RangedInt maxNpcInCar{1, 2};
    int maxActiveNpcCount = 10;
    int maxNpcCount = 10;
    bool spawnAnimals = false;
};
