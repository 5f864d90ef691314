#include "Engine/Picture/RenderFeature.h"

#include "Engine/Picture/PictureSettings.h"

const std::vector<RenderFeature*>& RenderFeature::All()
{
    static std::vector<RenderFeature*> all;
    all = PictureSettings::Get().Features();
    all.insert(all.end(), added.begin(), added.end());
    return all;
}
