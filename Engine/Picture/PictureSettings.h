#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Picture/RenderFeature.h"

#include <vector>

// How pictures are drawn: Content/Settings/Picture.json.
class PictureSettings final : public Asset
{
public:
    struct Quality
    {
        int samples = 4;            // a pixel, for smooth edges; 0 for none, as cards round 1 up
        int shadowSize = 2048;      // side of a shadow map in pixels; 0 for no shadows
        float shadowReach = 220.0f; // metres
        float scale = 1.0f;         // of the picture's sides; the interface keeps the screen's

        void Describe(Fields& fields);
    };

    static PictureSettings& Get() { return Assets::Get<PictureSettings>("Settings/Picture"); }

    // The highest where there are fewer levels.
    const Quality& QualityOf(int level) const;
    const std::vector<RenderFeature*>& Features() const { return features; }

    void Describe(Fields& fields) override;

private:
    std::vector<Quality> qualities;
    std::vector<RenderFeature*> features;
};
