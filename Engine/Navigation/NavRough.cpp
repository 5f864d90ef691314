/*
 * Registers the component and names its one setting, the area, to Fields.
 */
#include "Engine/Navigation/NavRough.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<NavRough> componentClass{"NavRough"};

void NavRough::Describe(Fields& fields)
{
    fields("area", area);
}
