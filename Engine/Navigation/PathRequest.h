#pragma once

#include "Engine/Navigation/NavMesh.h"

#include <vector>

// Asks for a path now and has it in one of the next frames. Requests are worked on in the order in which they were
// started, a little each frame. They can be used again and again.
class PathRequest
{
public:
    PathRequest() = default;
    PathRequest(const PathRequest&) = delete;
    PathRequest& operator=(const PathRequest&) = delete;
    ~PathRequest() { Cancel(); }

    // The old corners stay until the new path is there.
    void Start(const Vector3& from, const Vector3& to, uint32_t areas = AllNavAreas);
    void Cancel();
    bool IsPending() const { return isPending; }

    // From the start to the end. None when there is no ground near the start. Where the end cannot be reached the path
    // leads as near as possible.
    const std::vector<Vector3>& Corners() const { return corners; }
    bool IsPartial() const { return isPartial; }

private:
    friend class NavigationSystem;

    Vector3 from;
    Vector3 to;
    uint32_t areas = AllNavAreas;
    std::vector<Vector3> corners;
    bool isPending = false;
    bool isPartial = false;
};
