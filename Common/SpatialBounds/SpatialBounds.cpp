#include "Common/SpatialBounds/SpatialBounds.h"

static const ComponentClass<SpatialBounds> componentClass{"SpatialBounds"};
