/*
 * Supplies what a requirement can have without knowing its goal: a name, translated texts and a
 * fixed answer of not fulfilled. CountRequirement turns the number from Count into fulfilment and
 * progress. A kind of counted goal therefore supplies Count, and describes required under a field
 * name of its own.
 */
#pragma once

#include "Common/SpecialRequirements/SpecialRequirement.h"

// Never fulfilled.
class BaseRequirement : public SpecialRequirement
{
public:
    const std::string& GetName() const override { return name; }
    bool IsFulfilled(BinderoContext&) const override { return false; }
    float GetCurrentProgression(BinderoContext&) const override { return 0.0f; }
    float GetMaxProgression(BinderoContext&) const override { return 100.0f; }
    std::string GetShortDescription(BinderoContext& context) const override;
    std::string GetFullDescription(BinderoContext& context) const override;

    void Describe(Fields& fields) override;

private:
    std::string name;
    std::string shortDescriptionKey;
    std::string fullDescriptionKey;
};

// A count that must be reached. "{0}" in its descriptions stands for it.
class CountRequirement : public BaseRequirement
{
public:
    bool IsFulfilled(BinderoContext& context) const override { return Count(context) >= required; }
    // Not capped at the maximum: a count of 7 against a required 5 gives a progress of 7.
    float GetCurrentProgression(BinderoContext& context) const override { return static_cast<float>(Count(context)); }
    float GetMaxProgression(BinderoContext&) const override { return static_cast<float>(required); }
    std::string GetShortDescription(BinderoContext& context) const override;
    std::string GetFullDescription(BinderoContext& context) const override;

protected:
    explicit CountRequirement(int required) : required(required) {}
    virtual int Count(BinderoContext& context) const = 0;

    int required; // set by designers
};
