/*
 * Lets the manager treat a location's lights as a single one: one toggle is passed on to the
 * object of each light in the list.
 */
#include "Global/Lights/LocationLightsHelper.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Light.h"

static const ComponentClass<LocationLightsHelper> componentClass{"LocationLightsHelper"};

void LocationLightsHelper::Describe(Fields& fields)
{
    fields("lights", lights);
}

void LocationLightsHelper::ToggleLight(bool status)
{
    for (const Ref<Light>& light : lights)
        light->Object().SetActive(status);
}
