#include "Mission/Vehicle/VehicleSource.h"

static const ComponentClass<VehicleSource> componentClass{"VehicleSource"};
