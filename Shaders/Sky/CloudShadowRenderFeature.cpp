/*
 * Darkens the finished picture with cloud shadows in one full-screen pass. IsComplete() asks for
 * the material and Prepare() tells whether there is any shadow to draw; Draw() then hands the
 * settings and the picture's depth to the shaders as global values and fills the picture. Draw()
 * uses the material and the sky unchecked, so both must be there by then.
 */
#include "Engine/Picture/CameraPicture.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Picture/Texture.h"
#include "Shaders/Sky/SkyRenderFeature.h"

// The shadows of the clouds pass over the land.
class CloudShadowRenderFeature final : public SkyRenderFeature
{
public:
    CloudShadowRenderFeature() : SkyRenderFeature(Event::AfterPostProcessing) {}

    void Describe(Fields& fields) override
    {
        SkyRenderFeature::Describe(fields);
        fields("cutoff", cutoff)("fade", fade)("shadowIntensity", shadowIntensity)("cloudTexture", cloudTexture);
        fields("shadowMaterial", shadowMaterial);
    }

    void Draw(CameraPicture& picture) override
    {
        static const int texture = ShaderValues::IdOf("Sky_CloudTexture"),
                         cutoffId = ShaderValues::IdOf("Sky_CloudShadowCutoff"),
                         fadeId = ShaderValues::IdOf("Sky_CloudShadowFade"),
                         intensity = ShaderValues::IdOf("Sky_CloudShadowIntensity"),
                         depth = ShaderValues::IdOf("_Depth");
        ShaderValues& global = ShaderValues::Global();
        global.SetTexture(texture, cloudTexture);
        global.SetFloat(cutoffId, cutoff);
        global.SetFloat(fadeId, fade);
        // Worked out by the same function as in Prepare(), so the pass is left out exactly when
        // this would be 0. With shadowIntensity 0.5 and the sun 60 degrees from overhead it is 0.5
        // * (1 - 60 / 90), about 0.17; from 90 degrees on it is 0.
        global.SetFloat(intensity, IntensityUnder(*Sky::Instance()));
        global.SetTexture(depth, &picture.Depth());
        picture.Fill(nullptr, *shadowMaterial);
    }

protected:
    bool IsComplete() override
    {
        return Require(shadowMaterial, "The full screen feature \"" + FileName() +
                                           "\" will not execute - no material is assigned. Please make sure a material "
                                           "is assigned for this feature on the renderer asset.");
    }

    bool Prepare(const Camera&, const Sky& sky) override
    {
        // Opacity and coverage are multiplied, so either one at 0 is enough to skip the pass.
        return IntensityUnder(sky) > 0.0f && sky.CloudOpacity() * sky.CloudCoverage() > 0.0f;
    }

private:
    // Full with the sun overhead, none from the horizon on.
    float IntensityUnder(const Sky& sky) const { return shadowIntensity * Clamp01(1.0f - sky.SunZenith() / 90.0f); }

    // Set by designers, 0..1
    float cutoff = 0.0f; // how much of a cloud's edge throws none
    float fade = 0.25f;  // from there to the full shadow
    float shadowIntensity = 0.5f;
    Texture* cloudTexture = nullptr;
    Material* shadowMaterial = nullptr;
};
static const AssetClass<CloudShadowRenderFeature> cloudShadowClass{"CloudShadowRenderFeature"};
