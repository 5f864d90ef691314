#include "Mission/Vehicle/Car/CarModelHelper.h"

#include "Mission/Vehicle/BeaconLights.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

static const ComponentClass<CarModelHelper> componentClass{"CarModelHelper"};

void CarModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    fields("vehicle", vehicle)("wayPointDetector", wayPointDetector)("complexBody", complexBody);
    fields("simpleBody", simpleBody)("backLights", backLights);
}
