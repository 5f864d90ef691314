#include "Mission/Vehicle/Helicopter/HelicopterModelHelper.h"

#include "Engine/Data/RequiredFields.h"
#include "Mission/Vehicle/BeaconLights.h"

static const ComponentClass<HelicopterModelHelper> componentClass{"HelicopterModelHelper"};

void HelicopterModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    Required(fields)("vehicle", vehicle)("complexBody", complexBody)("simpleBody", simpleBody);
}
