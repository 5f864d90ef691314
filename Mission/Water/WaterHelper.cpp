/*
 * Registers WaterHelper under the name that scene data uses for it.
 */
#include "Mission/Water/WaterHelper.h"

static const ComponentClass<WaterHelper> componentClass{"WaterHelper"};
