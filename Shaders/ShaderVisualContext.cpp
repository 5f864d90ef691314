/*
 * Puts the textures that all shaders share into the global shader values and keeps its object
 * across scenes. The first context to be switched on becomes the instance; a later one warns and
 * destroys its object.
 */
#include "Shaders/ShaderVisualContext.h"

#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/CubeTexture.h"
#include "Shaders/BRDF/BRDFLookupTexture.h"
#include "Shaders/DravonShaderHelper.h"

static const ComponentClass<ShaderVisualContext> componentClass{"ShaderVisualContext"};

void ShaderVisualContext::Describe(Fields& fields)
{
    fields("brdfGlobal", brdfGlobal)("rainWeatherGlobal", rainWeatherGlobal)("snowWeatherGlobal", snowWeatherGlobal);
    fields("defaultCubemap", defaultCubemap);
}

void ShaderVisualContext::Created()
{
    // The instance is set only in SwitchedOn(), so the first context still finds none here and
    // writes its textures. A later one must not, or it would overwrite the surroundings and
    // weather in use before it is destroyed.
    if (!instance)
    {
        UpdateBrdfGlobal();
        SetWeatherTexture(rainWeatherGlobal);
        SetCube(nullptr);
    }
    Scenes::Keep(Object());
}

void ShaderVisualContext::SwitchedOn()
{
    if (!instance)
        instance = this;
    if (instance.Get() == this)
        return;
    Log::Warning("Multiple instances of ShaderVisualContext found. Using the first one.");
    Object().Destroy();
}

void ShaderVisualContext::SetXmasVisualActive(bool active)
{
    xmasActive = active;
    SetWeatherTexture(active ? snowWeatherGlobal : rainWeatherGlobal);
}

void ShaderVisualContext::SetCube(CubeTexture* cube) const
{
    ShaderValues::Global().SetTexture(DravonShaderHelper::GlobalCubePropertyID, cube ? cube : defaultCubemap);
}

void ShaderVisualContext::UpdateBrdfGlobal() const
{
    const auto* baked = Object().Get<BRDFLookupTexture>();
    // An assigned brdfGlobal wins over the baked texture. The pointer is handed over as it is now,
    // so this must be called again when a bake in another size has replaced the texture.
    ShaderValues::Global().SetTexture(DravonShaderHelper::BrdfTexPropertyID,
                                      baked && !brdfGlobal ? baked->LookupTexture() : brdfGlobal);
}

void ShaderVisualContext::SetWeatherTexture(Texture* texture) const
{
    ShaderValues::Global().SetTexture(DravonShaderHelper::GlobalWeatherTexPropertyID, texture);
}
