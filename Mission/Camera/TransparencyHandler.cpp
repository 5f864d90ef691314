#include "Mission/Camera/TransparencyHandler.h"

#include "Engine/Picture/Material.h"

static const int colorId = ShaderValues::IdOf("_Color");

void TransparencyHandler::SetMaterials(const std::vector<Material*>& materials)
{
    ClearMaterials();
    for (Material* material : materials)
        if (material && material->Has(colorId))
            cachedMaterials.push_back(material);
}

void TransparencyHandler::ClearMaterials()
{
    SetAlpha(1.0f);
    cachedMaterials.clear();
}

void TransparencyHandler::Process(float distance)
{
    if (info.fadeDistance > 0.0f && !cachedMaterials.empty())
        SetAlpha(Clamp01(info.fadeCurve.Evaluate((info.fadeDistance - distance) / info.fadeDistance)));
}

void TransparencyHandler::SetAlpha(float value)
{
    for (const Ref<Material>& material : cachedMaterials)
        if (material)
        {
            Colour colour = material->GetColour(colorId);
            colour.a = value;
            material->Values().SetColour(colorId, colour);
        }
}
