#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Objects/Component.h"

#include <memory>

class Texture;

// Bakes how a surface answers light into a texture. Across: how squarely light falls on it, up: how near the eye is to
// the mirrored light. Its alpha is the gloss.
class BRDFLookupTexture final : public Component
{
public:
    struct Settings
    {
        float intensity = 1.0f; // 0 or more, as the next one
        float diffuseIntensity = 1.0f;
        Colour keyColor = ColorRGB(188, 158, 118); // in the light
        Colour fillColor = ColorRGB(86, 91, 108);  // at its edge
        Colour backColor = ColorRGB(44, 54, 57);   // in the shade
        float wrapAround = 0.0f;                   // how far light reaches round an edge, -1..1
        float metalic = 0.0f;                      // 0..12
        float specularIntensity = 1.0f;            // 0 or more
        float specularShininess = 0.078125f;       // 0.01..1
        float translucency = 0.0f;                 // 0..1
        Colour translucentColor = ColorRGB(255, 82, 82);
        int lookupTextureWidth = 128;
        int lookupTextureHeight = 128;
        bool fastPreview = true; // for tools
    };

    void Bake();

    // A small one.
    void Preview();
    Texture* LookupTexture() const { return lookupTexture.get(); }

    // Brings the settings into their ranges.
    void CheckConsistency();
    Colour PixelFunc(float ndotl, float ndoth) const;
    static Colour ColorRGB(int r, int g, int b)
    {
        return {static_cast<float>(r) / 255.0f, static_cast<float>(g) / 255.0f, static_cast<float>(b) / 255.0f, 0.0f};
    }

    void Describe(Fields& fields) override;
    void Created() override;

private:
    void GenerateLookupTexture(int width, int height);
    void TextureFunc(Texture& texture) const;

    Settings settings;
    std::unique_ptr<Texture> lookupTexture;
};
