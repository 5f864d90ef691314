#include "Mission/TargetMark/ScreenPlace.h"

#include "Mission/Camera/ICameraManager.h"

#include <array>

namespace
{
float Cross(Vector2 a, Vector2 b)
{
    return a.x * b.y - a.y * b.x;
}

// Touching is not enough.
bool IsCrossing(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
{
    return Cross(p1 - p3, p4 - p3) * Cross(p2 - p3, p4 - p3) < 0.0f &&
           Cross(p3 - p1, p2 - p1) * Cross(p4 - p1, p2 - p1) < 0.0f;
}

Vector2 CrossingPoint(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
{
    const Vector2 way = p2 - p1;
    return p1 + way * (Cross(p3 - p1, p4 - p3) / Cross(way, p4 - p3));
}
}

Vector3 FindMarkerPosition(const ICameraManager& camera, const Vector3& target)
{
    const Vector3 corner = camera.ViewportToScreenPoint({1.0f, 1.0f, 0.0f});
    const Vector2 size{corner.x, corner.y};
    const Vector3 seen = camera.WorldToScreenPoint(target);
    const bool isBehind = Dot(camera.GetGameCameraForward(), target - camera.GetGameCameraPosition()) < 0.0f;
    const Vector2 place = isBehind ? Vector2{size.x - seen.x, 0.0f} : Vector2{seen.x, seen.y};

    // The edges, moved inwards: lower, upper, left, right.
    const std::array<std::array<Vector2, 2>, 4> edges{
        {{Vector2{0.0f, MarkerEdgeOffset}, {size.x, MarkerEdgeOffset}},
         {Vector2{0.0f, size.y - MarkerEdgeOffset}, {size.x, size.y - MarkerEdgeOffset}},
         {Vector2{MarkerEdgeOffset, 0.0f}, {MarkerEdgeOffset, size.y}},
         {Vector2{size.x - MarkerEdgeOffset, 0.0f}, {size.x - MarkerEdgeOffset, size.y}}}};
    for (const auto& [from, to] : edges)
        if (IsCrossing(size * 0.5f, place, from, to))
        {
            const Vector2 edge = CrossingPoint(size * 0.5f, place, from, to);
            return {edge.x, edge.y, 0.0f};
        }
    return {place.x, place.y, seen.z};
}
