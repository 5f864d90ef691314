/*
 * Registers the light component and names the fields that are stored.
 */
#include "Engine/Picture/Light.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<Light> componentClass{"Light"};

void Light::Describe(Fields& fields)
{
    fields("intensity", intensity)("colour", colour);
}
