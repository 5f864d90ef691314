#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Light.h"
#include "Shaders/DravonShaderHelper.h"

// Tells shaders how bright a light is. While it is off they keep what they heard last.
class LuminanceProvider final : public Component
{
public:
    void Describe(Fields& fields) override { fields("targetLight", targetLight); }

    void Frame() override
    {
        if (!targetLight || !targetLight->IsActiveAndEnabled())
            return;
        const Colour& colour = targetLight->GetColour();
        const float seen = 0.2126f * colour.r + 0.7152f * colour.g + 0.0722f * colour.b;
        ShaderValues::Global().SetFloat(DravonShaderHelper::GlobalBrdfLumPropertyID,
                                        Clamp01(targetLight->Intensity() * seen * 2.0f));
    }

private:
    Ref<Light> targetLight;
};
static const ComponentClass<LuminanceProvider> componentClass{"LuminanceProvider"};
