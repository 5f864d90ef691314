#include "Engine/Interface/PointerTrigger.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<PointerTrigger> componentClass{"PointerTrigger"};
