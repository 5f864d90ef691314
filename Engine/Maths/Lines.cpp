/*
 * Finds the nearest point on a line between two ends, and rounds the corners of a path with
 * quadratic Bezier pieces.
 */
#include "Engine/Maths/Lines.h"

#include <algorithm>

Vector3 ProjectPointLine(const Vector3& point, const Vector3& lineStart, const Vector3& lineEnd)
{
    const Vector3 line = lineEnd - lineStart;
    const float length = line.Length();
    if (length == 0.0f)
        return lineStart;
    const Vector3 direction = line / length;
    // The clamp keeps the result between the ends: on a line of length 10, a point at 13 along it
    // gives the end.
    return lineStart + direction * std::clamp(Dot(point - lineStart, direction), 0.0f, length);
}

float DistancePointLine(const Vector3& point, const Vector3& lineStart, const Vector3& lineEnd)
{
    return (point - ProjectPointLine(point, lineStart, lineEnd)).Length();
}

std::vector<Vector3> GenerateBezierLine(std::span<const Vector3> points, int smoothPointsCount, float deflection)
{
    std::vector<Vector3> result;
    if (points.size() <= 2)
        return result;

    Vector3 start = points[0];
    for (size_t i = 1; i + 1 < points.size(); ++i)
    {
        const Vector3& corner = points[i];
        const bool isLast = i + 2 == points.size();
        // A piece ends on the way to the next point, where the following one starts in the same
        // direction. With deflection 0.5, corner (10, 0) and next point (10, 10), that is (10, 5).
        const Vector3 end = isLast ? points[i + 1] : corner + (points[i + 1] - corner) * deflection;
        for (int k = 0; k < smoothPointsCount; ++k)
        {
            const float t = static_cast<float>(k) / static_cast<float>(smoothPointsCount - 1);
            result.push_back(Lerp(Lerp(start, corner, t), Lerp(corner, end, t), t));
        }
        start = end;
    }
    return result;
}
