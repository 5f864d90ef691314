/*
 * Draws light rays in three steps: a mask of the sky from the depth picture, a blur of that mask
 * in growing steps, and a last pass that lays it over the picture in the light's colour. Prepare()
 * skips all this when the light is behind the camera, too far outside the picture or too faint. It
 * shares LightPosition() and LightColour() with Draw(), so both judge the same light. The member
 * values carries the inputs from pass to pass and is emptied at the end.
 */
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/Light.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Picture/Sky.h"
#include "Shaders/Sky/SkyRenderFeature.h"

// Rays of light between the leaves, before the sun by day and the moon by night: the free sky around the light, in a
// small picture, drawn out away from it.
class GodRayRenderFeature final : public SkyRenderFeature
{
public:
    GodRayRenderFeature() : SkyRenderFeature(Event::AfterPostProcessing) {}

    void Describe(Fields& fields) override
    {
        SkyRenderFeature::Describe(fields);
        fields("intensity", intensity)("blurIterations", blurIterations)("blurRadius", blurRadius);
        fields("maxRadius", maxRadius)("rayMaterial", rayMaterial)("skyMaskMaterial", skyMaskMaterial);
    }

    void Draw(CameraPicture& picture) override
    {
        const Sky& sky = *Sky::Instance();
        RenderTexture& depth = picture.Depth();
        values.SetTexture(depthId, &depth);
        values.SetVector(positionId, LightPosition(picture.GetCamera(), sky));

        RenderTexture* masks[2];
        // A quarter of each side, so 1920 x 1080 needs only 480 x 270 pixels for each mask.
        for (RenderTexture*& mask : masks)
            mask = RenderTexture::Take(depth.Width() / 4, depth.Height() / 4);
        picture.Fill(masks[0], *skyMaskMaterial, DepthPass, &values);
        // Each round blurs there and back, so the result is in masks[0] after any number of
        // rounds, even none.
        for (int i = 0; i < std::min(blurIterations, 4); ++i)
        {
            const float step = blurRadius * 6.0f / 768.0f;
            // The first pass has a radius of its own, as 2 * i would make it 0. With blurRadius 2
            // the step is 0.015625, and two rounds use about 0.0026, 0.0156, 0.0313 and 0.0469.
            Blur(picture, *masks[0], *masks[1], i == 0 ? blurRadius / 768.0f : step * static_cast<float>(2 * i));
            Blur(picture, *masks[1], *masks[0], step * static_cast<float>(2 * i + 1));
        }

        values.SetTexture(maskId, masks[0]);
        values.SetColour(colourId, LightColour(sky));
        picture.Fill(nullptr, *rayMaterial, 0, &values);
        // Before the masks are given back, so that values keeps no pointer to a texture that
        // others may take.
        values.Clear();
        for (RenderTexture* mask : masks)
            RenderTexture::GiveBack(mask);
    }

protected:
    bool IsComplete() override
    {
        return Require(rayMaterial && skyMaskMaterial,
                       "The full screen feature \"" + FileName() +
                           "\" will not execute - no material is assigned. Please make sure a material is assigned for "
                           "this feature on the renderer asset.");
    }

    bool Prepare(const Camera& camera, const Sky& sky) override
    {
        const Vector4 light = LightPosition(camera, sky);
        const Colour colour = LightColour(sky);
        // The viewport runs from 0 to 1. With maxRadius 0.5 the light may stand between -0.5 and
        // 1.5, since its rays can still reach into the picture from there.
        const auto isNear = [&](float at) { return at > -maxRadius && at < 1.0f + maxRadius; };
        return light.z > 0.0f && isNear(light.x) && isNear(light.y) && colour.r + colour.g + colour.b > 0.03f;
    }

private:
    // Passes of the mask's shader.
    static constexpr int RadialPass = 0;
    // These numbers must match the order of the passes in the shader of skyMaskMaterial.
    static constexpr int DepthPass = 1;

    static inline const int sourceId = ShaderValues::IdOf("_Source"), depthId = ShaderValues::IdOf("_Depth"),
                            radiusId = ShaderValues::IdOf("_BlurRadius4"),
                            positionId = ShaderValues::IdOf("_LightPosition"),
                            colourId = ShaderValues::IdOf("_LightColor"), maskId = ShaderValues::IdOf("_SkyMask");

    // The two textures must differ, as a pass cannot reliably read the one it draws into.
    void Blur(CameraPicture& picture, RenderTexture& from, RenderTexture& to, float radius)
    {
        values.SetTexture(sourceId, &from);
        values.SetVector(radiusId, {radius, radius, 0.0f, 0.0f});
        picture.Fill(&to, *skyMaskMaterial, RadialPass, &values);
    }

    // In the viewport, with its distance and the rays' length.
    Vector4 LightPosition(const Camera& camera, const Sky& sky) const
    {
        // A point far off against the light's direction, counted from the camera: it moves along
        // with the camera, so walking does not shift the light in the picture, only turning does.
        const Vector3 far = camera.Object().Position() - sky.CurrentLight().Object().Forward() * 1000.0f;
        const Vector3 seen = camera.WorldToViewport(far);
        return {seen.x, seen.y, seen.z, maxRadius};
    }

    Colour LightColour(const Sky& sky) const
    {
        const Colour& colour = sky.IsDay() ? sky.SunRayColour() : sky.MoonRayColour();
        // Colour and visibility are both chosen by IsDay(), so sun and moon are never mixed. A
        // visibility of 0 makes the colour black, and Prepare() then skips the pass.
        const float bright = (sky.IsDay() ? sky.SunVisibility() : sky.MoonVisibility()) * intensity;
        return {colour.r * bright, colour.g * bright, colour.b * bright, colour.a * bright};
    }

    // Set by designers
    float intensity = 1.0f;
    int blurIterations = 2; // 0..4
    float blurRadius = 2.0f;
    float maxRadius = 0.5f; // of the bright sky around the light, in heights of the picture
    Material* rayMaterial = nullptr;
    Material* skyMaskMaterial = nullptr;

    ShaderValues values;
};
static const AssetClass<GodRayRenderFeature> godRayClass{"GodRayRenderFeature"};
