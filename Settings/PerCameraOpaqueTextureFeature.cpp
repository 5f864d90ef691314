#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Picture/Shader.h"

// Gives shaders a copy of what the main camera saw before transparent things were drawn, such as for heated air.
class PerCameraOpaqueTextureFeature final : public RenderFeature, public RenderPass
{
public:
    void Describe(Fields& fields) override { fields("globalTextureName", globalTextureName)("passEvent", passEvent); }

    void Collect(const Camera& camera, std::vector<RenderPass*>& passes) override
    {
        if (camera.Object().Tag() != "MainCamera")
            return;
        SetEvent(passEvent);
        passes.push_back(this);
    }

    // The picture's own copy changes with the next effect that reads it.
    void Draw(CameraPicture& picture) override
    {
        static const int source = ShaderValues::IdOf("_Source");
        RenderTexture& seen = picture.Colour();
        if (!copy || copy->Width() != seen.Width() || copy->Height() != seen.Height())
            copy = std::make_unique<RenderTexture>(seen.Width(), seen.Height());
        if (!material)
            material = std::make_unique<Material>(Shader::Get("Copy"));
        material->Values().SetTexture(source, &seen);
        picture.Fill(copy.get(), *material);
        ShaderValues::Global().SetTexture(ShaderValues::IdOf(globalTextureName), copy.get());
    }

private:
    std::string globalTextureName = "_CameraOpaqueTexture";
    Event passEvent = Event::AfterSky;

    std::unique_ptr<RenderTexture> copy;
    std::unique_ptr<Material> material;
};
static const AssetClass<PerCameraOpaqueTextureFeature> opaqueTextureClass{"PerCameraOpaqueTextureFeature"};
