#pragma once

#include "Engine/Picture/Texture.h"

#include <array>

// Six pictures around a point, for reflections: {"class": "CubeTexture", "sides": ["Pictures/East.png", ...]}, in the
// order +x, -x, +y, -y, +z, -z. All are squares of one size.
class CubeTexture final : public Texture
{
public:
    CubeTexture() { isCube = true; }

    // White on all sides.
    static CubeTexture& White();

    void Describe(Fields& fields) override { fields("sides", sides); }
    void Loaded() override {}

private:
    friend class Picture;

    void Decode() override;

    static inline std::unique_ptr<CubeTexture> whiteCube;

    std::array<std::string, 6> sides;
};
