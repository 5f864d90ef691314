#include "Mission/Vehicle/Helicopter/HelicopterModelHelper.h"

#include "Mission/Vehicle/BeaconLights.h"

static const ComponentClass<HelicopterModelHelper> componentClass{"HelicopterModelHelper"};

void HelicopterModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    fields("vehicle", vehicle)("complexBody", complexBody)("simpleBody", simpleBody);
}
