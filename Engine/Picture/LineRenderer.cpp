/*
 * Draws a line as one quad for each two neighbouring points. Collect gives each quad the values
 * from which the shader shapes it, and WorldBounds tells where the whole line lies. Both take the
 * points to the world when isLocal is set.
 */
#include "Engine/Picture/LineRenderer.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/Mesh.h"

#include <algorithm>

static const ComponentClass<LineRenderer> componentClass{"LineRenderer"};

void LineRenderer::Describe(Fields& fields)
{
    Renderer::Describe(fields);
    fields("points", points)("isLocal", isLocal)("startWidth", startWidth)("endWidth", endWidth);
    fields("startColour", startColour)("endColour", endColour);
}

void LineRenderer::SetWidth(float start, float end)
{
    startWidth = start;
    endWidth = end;
}

Bounds LineRenderer::WorldBounds() const
{
    // A line without points still needs a place, so it gets an empty box at its object.
    if (points.empty())
        return {Object().Position(), {}};
    Bounds bounds{points.front(), {}};
    for (const Vector3& point : points)
        bounds.Include(point);
    // The larger width is added on all sides. This comes before the transformation, so the
    // object's scale acts on it too when the line is local.
    bounds.extents += Vector3::One * std::max(startWidth, endWidth);
    return isLocal ? bounds.Transformed(Object().WorldMatrix()) : bounds;
}

// A square for each piece, which the shader stretches between two points. It also gets the neighbours of these, to cut
// the ends so that the pieces meet.
void LineRenderer::Collect(DrawList& list) const
{
    static const int start = ShaderValues::IdOf("_Start"), end = ShaderValues::IdOf("_End"),
                     before = ShaderValues::IdOf("_Before"), after = ShaderValues::IdOf("_After"),
                     startId = ShaderValues::IdOf("_StartColor"), endId = ShaderValues::IdOf("_EndColor");
    // With one point or none, this is 0 or -1 and the loop adds nothing. So pointAt is never
    // called without points, where its clamp would have no valid range.
    const int last = static_cast<int>(points.size()) - 1;
    const auto pointAt = [&](int i)
    {
        // An end point is its own neighbour: with 4 points, -1 gives point 0 and 4 gives point 3.
        const Vector3& point = points[std::clamp(i, 0, last)];
        return isLocal ? Object().ToWorldPoint(point) : point;
    };
    const auto toVector = [](const Vector3& v, float w) { return Vector4{v.x, v.y, v.z, w}; };
    for (int i = 0; i < last; ++i)
    {
        // Width and colour change by the count of points, not by length: with 5 points, piece 1
        // goes from 0.25 to 0.5 however long it is.
        const float from = static_cast<float>(i) / static_cast<float>(last),
                    to = static_cast<float>(i + 1) / static_cast<float>(last);
        const Colour first = Lerp(startColour, endColour, from), second = Lerp(startColour, endColour, to);
        const Vector3 here = pointAt(i), next = pointAt(i + 1);
        // The matrix holds the middle of the piece, from which the list takes the distance as none
        // is given here. The ends travel as own values, with the width there in w.
        list.Add({.mesh = &Mesh::Quad(),
                  .material = SharedMaterial() ? SharedMaterial() : &Assets::Get<Material>("Materials/Line"),
                  .toWorld = Matrix4::FromPose((here + next) * 0.5f, {}),
                  .values = &values},
                 {{start, toVector(here, Lerp(startWidth, endWidth, from))},
                  {end, toVector(next, Lerp(startWidth, endWidth, to))},
                  {before, toVector(pointAt(i - 1), 0.0f)},
                  {after, toVector(pointAt(i + 2), 0.0f)},
                  {startId, {first.r, first.g, first.b, first.a}},
                  {endId, {second.r, second.g, second.b, second.a}}});
    }
}
