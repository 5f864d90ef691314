#pragma once

#include "Engine/Data/Assets.h"

#include <vector>

class Material;

// Materials whose shaders are compiled ahead, so that nothing halts when they are first seen:
// {"class": "ShaderSet", "materials": ["/Materials/World", ...]}
class ShaderSet final : public Asset
{
public:
    // For the current level of shaders.
    void Compile();

    void Describe(Fields& fields) override;

private:
    std::vector<Material*> materials;
};
