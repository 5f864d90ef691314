/*
 * Registers the model component of an aircraft and describes, after the fields of the base, its
 * flight model and its two bodies as required references.
 */
#include "Mission/Vehicle/Aircraft/AircraftModelHelper.h"

#include "Engine/Data/RequiredFields.h"
#include "Mission/Vehicle/BeaconLights.h"

static const ComponentClass<AircraftModelHelper> componentClass{"AircraftModelHelper"};

void AircraftModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    Required(fields)("vehicle", vehicle)("complexBody", complexBody)("simpleBody", simpleBody);
}
