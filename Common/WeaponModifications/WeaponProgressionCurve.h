#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Curve.h"

// How much experience each level takes.
class WeaponProgressionCurve final : public Asset
{
public:
    WeaponProgressionCurve();
    void Describe(Fields& fields) override;

    Curve thresholds; // in total, with one key for each level from 0 on
};

class WeaponProgressionCurveInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return curveName; }
    const Curve& Thresholds() const { return progressionCurve->thresholds; }

    void Describe(Fields& fields) override;
    void Loaded() override;

    std::string curveName;
    WeaponProgressionCurve* progressionCurve = nullptr;
};
