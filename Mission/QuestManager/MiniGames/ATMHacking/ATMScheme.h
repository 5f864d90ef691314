#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Maths/Vector.h"

#include <vector>

// Draws a path to follow, as points in an area of some size.
class ATMScheme : public Asset
{
public:
    virtual std::vector<Vector2> CalculateScheme(float width, float height) const = 0;
};

// One drawing, which may come mirrored and a little shaken.
class SimpleATMScheme final : public ATMScheme
{
public:
    std::vector<Vector2> CalculateScheme(float width, float height) const override;
    void Describe(Fields& fields) override;

private:
    Vector2 defaultSize = Vector2::One; // of the area that the elements lie in
    Vector2 noise;                      // added to each at most
    std::vector<Vector2> elements;
};

// One of several.
class ComplexATMScheme final : public ATMScheme
{
public:
    std::vector<Vector2> CalculateScheme(float width, float height) const override;
    void Describe(Fields& fields) override;

private:
    struct ProbableScheme
    {
        ATMScheme* scheme = nullptr;
        float probability = 0.0f; // compared with those of the others

        void Describe(Fields& fields) { fields("Scheme", scheme)("Probability", probability); }
    };

    std::vector<ProbableScheme> probableSchemes;
};
