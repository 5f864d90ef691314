/*
 * Hands the ground's light texture and its area to shaders as global values while the component is
 * switched on.
 */
#include "Engine/Picture/GroundLight.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/ShaderValues.h"
#include "Engine/Picture/Texture.h"

static const ComponentClass<GroundLight> componentClass{"GroundLight"};

static const int textureId = ShaderValues::IdOf("_GroundLight"), areaId = ShaderValues::IdOf("_GroundLightArea");

void GroundLight::Describe(Fields& fields)
{
    fields("texture", texture)("corner", corner)("size", size);
}

void GroundLight::SwitchedOn()
{
    ShaderValues::Global().SetTexture(textureId, texture);
    // Shaders get one over the size, so 100 metres become 0.01. Without a texture it is 0, the
    // same as after SwitchedOff.
    ShaderValues::Global().SetVector(areaId, {corner.x, corner.y, texture ? 1.0f / size : 0.0f, 0.0f});
}

void GroundLight::SwitchedOff()
{
    ShaderValues::Global().SetVector(areaId, {});
}
