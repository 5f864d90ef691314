#include "Mission/Vehicle/Aircraft/AircraftInfo.h"

static const AssetClass<AircraftInfo> assetClass{"AircraftInfo"};

void AircraftInfo::Describe(Fields& fields)
{
    VehicleInfo::Describe(fields);
    fields("engineSound", engineSound);
}
