#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

class Sprite;

// A stat of the player.
class StatTypeInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return statName; }

    void Describe(Fields& fields) override;
    void Loaded() override;

    // What improves the stat adds to the argument of its curve, from the first key on.
    float GetMinArg() const { return valueCurve.Keys().front().time; }
    float GetMaxArg() const { return valueCurve.Keys().back().time; }
    float GetMinValue() const { return valueCurve.Keys().front().value; }
    float GetMaxValue() const { return valueCurve.Keys().back().value; }

    std::string statName; // one of StatTypes
    int sortWeight = 0;   // in lists
    std::string titleKey;
    Sprite* icon = nullptr;
    Curve valueCurve;
};
