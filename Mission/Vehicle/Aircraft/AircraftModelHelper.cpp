#include "Mission/Vehicle/Aircraft/AircraftModelHelper.h"

#include "Mission/Vehicle/BeaconLights.h"

static const ComponentClass<AircraftModelHelper> componentClass{"AircraftModelHelper"};

void AircraftModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    fields("vehicle", vehicle)("complexBody", complexBody)("simpleBody", simpleBody);
}
