/*
 * Writes one float or colour into the values of each renderer given. The pointers are used
 * unchecked, so none may be null.
 */
#include "Shaders/DravonShaderHelper.h"

#include "Engine/Picture/Renderer.h"

void DravonShaderHelper::SetMaterialsFloatProperty(std::span<Renderer* const> renderers, int id, float value)
{
    for (Renderer* renderer : renderers)
        renderer->Values().SetFloat(id, value);
}

void DravonShaderHelper::SetMaterialsColorProperty(std::span<Renderer* const> renderers, int id, const Colour& value)
{
    for (Renderer* renderer : renderers)
        renderer->Values().SetColour(id, value);
}
