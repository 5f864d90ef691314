/*
 * Registers the aircraft's data as an asset and describes its engine sound after the fields that
 * all vehicles share.
 */
#include "Mission/Vehicle/Aircraft/AircraftInfo.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<AircraftInfo> assetClass{"AircraftInfo"};

void AircraftInfo::Describe(Fields& fields)
{
    VehicleInfo::Describe(fields);
    fields("engineSound", engineSound, ContentNames::Sound);
}
