#include "Common/WeaponModifications/WeaponProgressionCurve.h"

#include "Common/Database/Database.h"

static const AssetClass<WeaponProgressionCurve> curveClass{"WeaponProgressionCurve"};
static const AssetClass<WeaponProgressionCurveInfo> curveInfoClass{"WeaponProgressionCurveInfo"};
static const AssetClass<Database<WeaponProgressionCurveInfo>> databaseClass{"WeaponProgressionCurveDatabase"};

WeaponProgressionCurve::WeaponProgressionCurve()
{
    constexpr int Levels = 16;
    constexpr float Step = 100.0f;
    std::vector<Curve::Key> keys;
    for (int level = 0; level < Levels; ++level)
        keys.push_back({static_cast<float>(level), Step * static_cast<float>(level), Step, Step});
    thresholds = Curve(std::move(keys));
}

void WeaponProgressionCurve::Describe(Fields& fields)
{
    fields("thresholds", thresholds);
}

void WeaponProgressionCurveInfo::Describe(Fields& fields)
{
    fields("curveName", curveName)("progressionCurve", progressionCurve);
}

void WeaponProgressionCurveInfo::Loaded()
{
    if (!progressionCurve)
        throw DataError("needs a progressionCurve");
}
