/*
 * Keeps the latest places of the object in the points of LineRenderer and the time of each in a
 * second list. Both run from new to old and must change together.
 */
#include "Engine/Picture/TrailRenderer.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"

static const ComponentClass<TrailRenderer> componentClass{"TrailRenderer"};

void TrailRenderer::Describe(Fields& fields)
{
    LineRenderer::Describe(fields);
    fields("seconds", seconds)("minDistance", minDistance);
}

void TrailRenderer::Clear()
{
    points.clear();
    times.clear();
}

void TrailRenderer::SwitchedOn()
{
    Clear();
    LineRenderer::SwitchedOn();
}

void TrailRenderer::LateFrame()
{
    const Vector3 position = Object().Position();
    while (!times.empty() && Time::Now() - times.back() > seconds)
    {
        times.pop_back();
        points.pop_back();
    }

    // The first point stays on the object until it is far enough from the second.
    if (points.size() < 2 || Distance(position, points[1]) > minDistance)
    {
        // With a minDistance of 0.1 and the second point at 0, an object at 0.08 only moves the
        // first point. At 0.12 a new one goes in front, and the one at 0.08 stays behind.
        points.insert(points.begin(), position);
        times.insert(times.begin(), Time::Now());
    }
    points[0] = position;
    times[0] = Time::Now();
}
