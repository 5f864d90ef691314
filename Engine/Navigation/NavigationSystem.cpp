/*
 * Answers questions about the ground by picking the nearest fitting surface, and works off a queue
 * of path requests. PathRequest::Start puts a request at the end of the queue; BeginFrame spends a
 * fixed effort per frame on the front one, going on where the last frame stopped, and fills in its
 * corners when it is done. The queue holds bare pointers, so a request has to be cancelled before
 * it goes away.
 */
#include "Engine/Navigation/NavigationSystem.h"

#include "Engine/Navigation/NavSurface.h"
#include "Engine/Navigation/PathRequest.h"

#include <algorithm>

namespace
{
// Polygons looked at in a frame, about a tenth of a millisecond.
constexpr int EffortPerFrame = 500;

// Calls use(surface, point) with the ground that is nearest to a place, if there is some within the radius.
template <class Use>
void WithNearest(const Vector3& position, float radius, uint32_t areas, Use use)
{
    NavSurface* best = nullptr;
    Vector3 nearest;
    for (NavSurface* surface : NavSurface::All())
    {
        if (!(areas & NavAreaBit(surface->Area())))
            continue;
        const std::optional<Vector3> point = surface->Tiles().NearestPoint(position, radius);
        // A later surface must be nearer by more than 1 cm; where two lie on the same floor, the
        // first in the list wins in spite of rounding.
        if (point && (!best || Distance(*point, position) < Distance(nearest, position) - 0.01f))
        {
            best = surface;
            nearest = *point;
        }
    }
    if (best)
        use(*best, nearest);
}
}

std::optional<Vector3> NavMesh::NearestPoint(const Vector3& position, float radius, uint32_t areas)
{
    std::optional<Vector3> result;
    // NaN or infinite positions are answered as if there were no ground.
    if (position.IsFinite())
        WithNearest(position, radius, areas, [&](NavSurface&, const Vector3& point) { result = point; });
    return result;
}

Vector3 NavMesh::MoveAlong(const Vector3& from, const Vector3& to, uint32_t areas)
{
    Vector3 result = from;
    if (from.IsFinite() && to.IsFinite())
        WithNearest(from, 2.0f, areas,
                    [&](NavSurface& surface, const Vector3& point) { result = surface.Tiles().MoveAlong(point, to); });
    return result;
}

void PathRequest::Start(const Vector3& newFrom, const Vector3& newTo, uint32_t newAreas)
{
    // Takes a waiting request out first, so that it isn't in the queue twice.
    Cancel();
    from = newFrom;
    to = newTo;
    areas = newAreas;
    isPending = true;
    NavigationSystem::Add(*this);
}

void PathRequest::Cancel()
{
    if (isPending)
        NavigationSystem::Remove(*this);
    isPending = false;
}

NavigationSystem::~NavigationSystem()
{
    // Requests may outlive the system. Once they aren't pending, their Cancel leaves the queue
    // alone.
    for (PathRequest* request : waiting)
        request->isPending = false;
    waiting.clear();
    isFirstStarted = false;
}

void NavigationSystem::Add(PathRequest& request)
{
    waiting.push_back(&request);
}

void NavigationSystem::Remove(PathRequest& request)
{
    // A search that has begun belongs to the front request; the next one has to start its own.
    if (!waiting.empty() && waiting.front() == &request)
        isFirstStarted = false;
    std::erase(waiting, &request);
}

NavSurface* NavigationSystem::SurfaceFor(const PathRequest& request)
{
    NavSurface* result = nullptr;
    if (request.from.IsFinite() && request.to.IsFinite())
        WithNearest(request.from, 2.0f, request.areas, [&](NavSurface& surface, const Vector3&) { result = &surface; });
    return result;
}

// Goes on with further requests while some effort is left. A request without a surface or a start
// ends at once with no corners and costs nothing.
void NavigationSystem::BeginFrame()
{
    for (int effort = EffortPerFrame; effort > 0 && !waiting.empty();)
    {
        PathRequest& request = *waiting.front();
        NavSurface* surface = SurfaceFor(request);
        if (surface && !isFirstStarted)
        {
            isFirstStarted = surface->Tiles().StartPath(request.from, request.to);
            if (!isFirstStarted)
                surface = nullptr;
        }
        // Not there yet: the loop goes on while effort is left, otherwise the next frame does,
        // with isFirstStarted still set.
        if (surface && !surface->Tiles().ContinuePath(effort))
            continue;

        if (surface)
            surface->Tiles().TakePath(request.corners, request.isPartial);
        else
            request.corners.clear();
        request.isPending = false;
        waiting.erase(waiting.begin());
        isFirstStarted = false;
    }
}
