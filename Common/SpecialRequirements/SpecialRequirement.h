#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

class BinderoContext;

// What the player must have reached, besides money, to buy something. It finds what it asks in the context.
class SpecialRequirement : public Asset, public IInfo
{
public:
    virtual bool IsFulfilled(BinderoContext& context) const = 0;
    virtual float GetCurrentProgression(BinderoContext& context) const = 0;
    virtual float GetMaxProgression(BinderoContext& context) const = 0;

    // Translated.
    virtual std::string GetShortDescription(BinderoContext& context) const = 0;
    virtual std::string GetFullDescription(BinderoContext& context) const = 0;
};
