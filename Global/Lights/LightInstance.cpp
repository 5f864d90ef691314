/*
 * Makes the light a scene component whose type and context come from the scene's data.
 */
#include "Global/Lights/LightInstance.h"

static const ComponentClass<LightInstance> componentClass{"LightInstance"};

void LightInstance::Describe(Fields& fields)
{
    fields("lightType", lightType)("contextType", contextType);
}
