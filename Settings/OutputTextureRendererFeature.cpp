#include "Engine/Log/Log.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/RenderTexture.h"

#include <utility>

// Draws one of a camera's textures over its picture, through a material.
class OutputTextureRendererFeature final : public RenderFeature, public RenderPass
{
public:
    // Our pictures have no normals and no movements of pixels.
    NAMED_MEMBER_ENUM(TextureType, OpaqueColor = 0, Depth = 1, Normal = 2, MotionVector = 3)

    void Describe(Fields& fields) override
    {
        fields("passEvent", passEvent)("textureName", textureName)("textureType", textureType)("material", material);
    }

    void Collect(const Camera&, std::vector<RenderPass*>& passes) override
    {
        SetEvent(passEvent);
        if (material)
            passes.push_back(this);
    }

    void Draw(CameraPicture& picture) override
    {
        Texture* source = textureType == TextureType::OpaqueColor ? &picture.Colour()
                          : textureType == TextureType::Depth     ? &picture.Depth()
                                                                  : nullptr;
        if (!source)
        {
            if (!std::exchange(hasWarned, true))
                Log::Warning("Input texture is not created. Likely the pass event is before the creation of the "
                             "resource. Skipping OutputTexturePass.");
            return;
        }
        values.SetTexture(ShaderValues::IdOf(textureName.empty() ? "_BlitTexture" : textureName), source);
        picture.Fill(nullptr, *material, 0, &values);
        values.Clear();
    }

private:
    // Set by designers
    Event passEvent = Event::AfterTransparents;
    std::string textureName = "_InputTexture"; // by which the material knows it
    TextureType textureType = TextureType::OpaqueColor;
    Material* material = nullptr;

    ShaderValues values;
    bool hasWarned = false;
};
static const AssetClass<OutputTextureRendererFeature> outputTextureClass{"OutputTextureRendererFeature"};
