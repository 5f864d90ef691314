#include "Mission/Vehicle/Tank/TankModelHelper.h"

static const ComponentClass<TankModelHelper> componentClass{"TankModelHelper"};
