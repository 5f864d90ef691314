/*
 * Computes, pixel by pixel, the colour a surface shows for two inputs that run from 0 to just
 * under 1, and keeps the result as a texture. Bake() and Preview() differ only in size; both go
 * through GenerateLookupTexture(), which makes room, brings the settings into range and has
 * TextureFunc() ask PixelFunc() for each pixel. The ranges must hold before PixelFunc() runs,
 * since it divides and takes powers by them.
 */
#include "Shaders/BRDF/BRDFLookupTexture.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Texture.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<BRDFLookupTexture> componentClass{"BRDFLookupTexture"};

void BRDFLookupTexture::Describe(Fields& fields)
{
    Settings& s = settings;
    fields("intensity", s.intensity)("diffuseIntensity", s.diffuseIntensity)("keyColor", s.keyColor);
    fields("fillColor", s.fillColor)("backColor", s.backColor)("wrapAround", s.wrapAround)("metalic", s.metalic);
    fields("specularIntensity", s.specularIntensity)("specularShininess", s.specularShininess);
    fields("translucency", s.translucency)("translucentColor", s.translucentColor)("fastPreview", s.fastPreview);
    fields("lookupTextureWidth", s.lookupTextureWidth)("lookupTextureHeight", s.lookupTextureHeight);
}

void BRDFLookupTexture::Created()
{
    if (!lookupTexture)
        Bake();
}

void BRDFLookupTexture::Bake()
{
    GenerateLookupTexture(settings.lookupTextureWidth, settings.lookupTextureHeight);
}

void BRDFLookupTexture::Preview()
{
    GenerateLookupTexture(32, 64);
}

void BRDFLookupTexture::GenerateLookupTexture(int width, int height)
{
    // A new texture is made only when the size changes, so a pointer from LookupTexture() outlives
    // a bake of the same size, but must be fetched again after one of another size.
    if (!lookupTexture || lookupTexture->Width() != width || lookupTexture->Height() != height)
        lookupTexture = std::make_unique<Texture>(width, height);
    CheckConsistency();
    TextureFunc(*lookupTexture);
    lookupTexture->SetRepeating(false);
}

void BRDFLookupTexture::CheckConsistency()
{
    Settings& s = settings;
    s.intensity = std::max(0.0f, s.intensity);
    s.diffuseIntensity = std::max(0.0f, s.diffuseIntensity);
    s.wrapAround = std::clamp(s.wrapAround, -1.0f, 1.0f);
    // Below 0, the power of ndoth in PixelFunc() would be infinite in the bottom row, where ndoth
    // is 0.
    s.metalic = std::clamp(s.metalic, 0.0f, 12.0f);
    s.specularIntensity = std::max(0.0f, s.specularIntensity);
    s.specularShininess = std::clamp(s.specularShininess, 0.01f, 1.0f);
    s.translucency = Clamp01(s.translucency);
}

void BRDFLookupTexture::TextureFunc(Texture& texture) const
{
    const int width = texture.Width(), height = texture.Height();
    std::vector<uint8_t> pixels;
    pixels.reserve(size_t(width) * height * 4);
    for (int y = height - 1; y >= 0; --y) // the upper row first
        for (int x = 0; x < width; ++x)
        {
            const Colour c = PixelFunc(static_cast<float>(x) / static_cast<float>(width),
                                       static_cast<float>(y) / static_cast<float>(height));
            // Clamped first, because PixelFunc() may return more than 1, which would not fit into
            // a byte. 0.2 becomes 51.
            for (const float channel : {c.r, c.g, c.b, c.a})
                pixels.push_back(static_cast<uint8_t>(RoundToInt(Clamp01(channel) * 255.0f)));
        }
    texture.SetPixels(pixels);
}

Colour BRDFLookupTexture::PixelFunc(float ndotl, float ndoth) const
{
    const Settings& s = settings;
    const float lit = ndotl * std::pow(ndoth, s.metalic);
    // With metalic 2 and diffuseIntensity 1, an ndoth of 0.75 gives 1.5 * 0.5 = 0.75; from 0.5
    // down it is 0.
    const float matt = (1.0f + 0.25f * s.metalic) * std::max(0.0f, s.diffuseIntensity - (1.0f - ndoth) * s.metalic);

    // From the shade over the edge into the light.
    const float side = 2.0f * lit - 1.0f;
    // With wrapAround 0, a lit of 0.25 gives toFill 0.5 and toKey 0, halfway from back to fill;
    // 0.75 gives 1 and 0.5, halfway from fill to key. The test for -1 here and the -0.99 below
    // keep the divisors from becoming 0.
    const float toKey = s.wrapAround <= -1.0f ? 0.0f : Clamp01((side + s.wrapAround) / (1.0f + s.wrapAround));
    const float toFill = Clamp01((side + 1.0f) / (std::max(-0.99f, -s.wrapAround) + 1.0f));

    // Blinn and Phong's highlight, with the factor that keeps its energy the same for each width.
    const float power = 128.0f * s.specularShininess;
    // The default shininess of 0.078125 gives a power of 10 and a factor of about 0.67.
    const float energy = (power + 2.0f) * (power + 4.0f) / (8.0f * Pi * (std::exp2(-power * 0.5f) + power));
    const float gloss = s.specularIntensity * energy * std::pow(ndoth, power);
    const float through = 0.5f * s.translucency * Clamp01(1.0f - (lit + 0.1f) * ndoth) * Clamp01(1.0f - lit);

    const auto channel = [&](float Colour::*part)
    {
        const float back = s.backColor.*part;
        const float shade = Lerp(back, Lerp(s.fillColor.*part, s.keyColor.*part, toKey), toFill);
        const float diffuse = back * (1.0f - matt) * Clamp01(s.diffuseIntensity) + shade * matt;
        return (diffuse * s.intensity + s.translucentColor.*part * through) * s.intensity;
    };
    return {channel(&Colour::r), channel(&Colour::g), channel(&Colour::b), channel(&Colour::a) + gloss * s.intensity};
}
