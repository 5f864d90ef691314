#include "Engine/Picture/PictureSettings.h"

#include <algorithm>

static const AssetClass<PictureSettings> assetClass{"PictureSettings"};

void PictureSettings::Describe(Fields& fields)
{
    fields("qualities", qualities)("features", features);
}

const PictureSettings::Quality& PictureSettings::QualityOf(int level) const
{
    static const Quality normal;
    return qualities.empty() ? normal : qualities[std::min<size_t>(std::max(level, 0), qualities.size() - 1)];
}

void PictureSettings::Quality::Describe(Fields& fields)
{
    fields("samples", samples)("shadowSize", shadowSize)("shadowReach", shadowReach)("scale", scale);
}
