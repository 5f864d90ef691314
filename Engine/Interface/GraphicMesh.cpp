#include "Engine/Interface/GraphicMesh.h"

namespace
{
std::array<Vector2, 4> CornersOf(const Rect& rect)
{
    return {Vector2{rect.x, rect.y}, {rect.x, rect.Top()}, {rect.Right(), rect.Top()}, {rect.Right(), rect.y}};
}
}

void GraphicMesh::AddRectangle(const Rect& place, const TexturePart& part, const Colour& colour)
{
    quads.push_back({CornersOf(place), CornersOf(part.uv), colour, part.texture});
}
