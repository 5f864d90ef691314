#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Picture/Texture.h"

#include <array>
#include <vector>

// A part of a texture; v goes up.
struct TexturePart
{
    Ref<Texture> texture;
    Rect uv;
};

// Flat quadrilaterals with textures: what interface elements are drawn with.
class GraphicMesh
{
public:
    // Lower left, upper left, upper right, lower right; any other order around does, too.
    struct Quad
    {
        std::array<Vector2, 4> corners;
        std::array<Vector2, 4> uvs;
        Colour colour;
        Ref<Texture> texture;
    };

    void Clear() { quads.clear(); }
    void Add(const Quad& quad) { quads.push_back(quad); }
    void AddRectangle(const Rect& place, const TexturePart& part, const Colour& colour);

    const std::vector<Quad>& Quads() const { return quads; }

private:
    std::vector<Quad> quads;
};
