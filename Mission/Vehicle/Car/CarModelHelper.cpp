#include "Mission/Vehicle/Car/CarModelHelper.h"

#include "Engine/Data/RequiredFields.h"
#include "Mission/Vehicle/BeaconLights.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

static const ComponentClass<CarModelHelper> componentClass{"CarModelHelper"};

void CarModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    Required(fields)("vehicle", vehicle)("wayPointDetector", wayPointDetector)("complexBody", complexBody);
    Required(fields)("simpleBody", simpleBody);
    fields("backLights", backLights);
}
