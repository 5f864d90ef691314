/*
 * Fills a camera's picture through a material that is given one of the camera's textures. Collect
 * adds the pass and, for normals and motion vectors, first lets a GeometryPicture collect for that
 * camera. Draw then picks the texture by type and passes it on under textureName. Both reach the
 * GeometryPicture through GeometryOf, which keeps one per camera, so that motion is compared with
 * the same camera's past.
 */
#include "Engine/Log/Log.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/GeometryPicture.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/RenderTexture.h"

#include <list>
#include <utility>

// Draws one of a camera's textures over its picture, through a material.
class OutputTextureRendererFeature final : public RenderFeature, public RenderPass
{
public:
    NAMED_MEMBER_ENUM(TextureType, OpaqueColor = 0, Depth = 1, Normal = 2, MotionVector = 3)

    void Describe(Fields& fields) override
    {
        fields("passEvent", passEvent)("textureName", textureName)("textureType", textureType)("material", material);
    }

    void Collect(const Camera& camera, std::vector<RenderPass*>& passes) override
    {
        if (!material)
            return;
        // Colour and depth come from the picture itself, so only these two types need the extra
        // geometry.
        if (textureType == TextureType::Normal || textureType == TextureType::MotionVector)
            GeometryOf(camera).Collect(camera);
        SetEvent(passEvent);
        passes.push_back(this);
    }

    void Draw(CameraPicture& picture) override
    {
        Texture* source = GetTextureHandleFromType(picture);
        if (!source)
        {
            // exchange returns the old value, so the warning appears once for this feature and not
            // with each picture.
            if (!std::exchange(hasWarned, true))
                Log::Warning("Input texture is not created. Likely the pass event is before the creation of the "
                             "resource. Skipping OutputTexturePass.");
            return;
        }
        values.SetTexture(ShaderValues::IdOf(textureName.empty() ? "_BlitTexture" : textureName), source);
        picture.Fill(nullptr, *material, 0, &values);
        // Drops the texture after the fill, so the values do not hold on to it until the next
        // picture.
        values.Clear();
    }

private:
    struct CameraGeometry
    {
        Ref<const Camera> camera;
        GeometryPicture picture;
    };

    Texture* GetTextureHandleFromType(CameraPicture& picture)
    {
        switch (textureType)
        {
        case TextureType::OpaqueColor:
            return &picture.Colour();
        case TextureType::Depth:
            return &picture.Depth();
        case TextureType::Normal:
            return &GeometryOf(picture.GetCamera()).Normals();
        case TextureType::MotionVector:
            return &GeometryOf(picture.GetCamera()).MotionVectors();
        }
        return nullptr;
    }

    GeometryPicture& GeometryOf(const Camera& camera)
    {
        // Entries of cameras that are gone are removed before the search, and their pictures go
        // with them.
        geometries.remove_if([](const CameraGeometry& geometry) { return !geometry.camera; });
        for (CameraGeometry& geometry : geometries)
            if (geometry.camera.Get() == &camera)
                return geometry.picture;
        // Reached for a camera seen for the first time; later calls find this entry again.
        geometries.emplace_back().camera = &camera;
        return geometries.back().picture;
    }

    // Set by designers
    Event passEvent = Event::AfterTransparents;
    std::string textureName = "_InputTexture"; // by which the material knows it
    TextureType textureType = TextureType::OpaqueColor;
    Material* material = nullptr;

    // In a list, adding or removing one entry leaves the others in place, so references returned
    // by GeometryOf for other cameras stay valid.
    std::list<CameraGeometry> geometries;
    ShaderValues values;
    bool hasWarned = false;
};
static const AssetClass<OutputTextureRendererFeature> outputTextureClass{"OutputTextureRendererFeature"};
