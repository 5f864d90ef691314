#include "Mission/Vehicle/Helicopter/HelicopterInfo.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<HelicopterInfo> assetClass{"HelicopterInfo"};

void HelicopterInfo::Describe(Fields& fields)
{
    VehicleInfo::Describe(fields);
    fields("bladeSound", bladeSound, ContentNames::Sound);
}
