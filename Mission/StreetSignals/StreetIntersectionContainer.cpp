#include "Mission/StreetSignals/StreetIntersectionContainer.h"

#include "Engine/Data/Fields.h"

static const ComponentClass<StreetIntersectionContainer> componentClass{"StreetIntersectionContainer"};

void StreetIntersectionContainer::Describe(Fields& fields)
{
    fields("Intersections", intersections);
}
