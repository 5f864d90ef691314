/*
 * Registers the ring's component class under the name RadialImageProgressBar.
 */
#include "Mission/SkillUIPanel/RadialImageProgressBar.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<RadialImageProgressBar> componentClass{"RadialImageProgressBar"};
