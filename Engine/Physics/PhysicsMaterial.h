#pragma once

#include "Engine/Data/Assets.h"

// How a surface slides and sounds. Two surfaces that touch have the geometric mean of both frictions, so 0 always
// glides.
class PhysicsMaterial final : public Asset
{
public:
    void Describe(Fields& fields) override;

    float friction = 0.6f;
    std::string footsteps; // what feet on it sound like, for the game to know; empty for stone
};
