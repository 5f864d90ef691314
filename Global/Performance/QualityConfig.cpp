#include "Global/Performance/QualityConfig.h"

static const AssetClass<QualityConfig> assetClass{"QualityConfig"};

void QualityConfig::Describe(Fields& fields)
{
    fields("vessaQualitySettingsIndex", vessaQualitySettingsIndex)("titleKey", titleKey)("analyticKey", analyticKey);
    fields("farClipPlane", farClipPlane)("maxShaderLOD", maxShaderLOD);
    fields("maxParkingCarCount", maxParkingCarCount)("maxMovingCarCount", maxMovingCarCount)("maxNpcInCar",
                                                                                             maxNpcInCar);
    fields("maxActiveNpcCount", maxActiveNpcCount)("maxNpcCount", maxNpcCount)("spawnAnimals", spawnAnimals);
}
