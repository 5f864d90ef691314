#pragma once

#include "Engine/Maths/Vector.h"

#include <memory>
#include <optional>
#include <vector>

// Kinds of ground, as bits: a mask says where one may go.
namespace NavArea
{
constexpr uint32_t Walkable = 1 << 0;
constexpr uint32_t Road = 1 << 3;
constexpr uint32_t All = 0xffffffff;
}

// A path asked for now and ready in one of the next frames.
class PathRequest
{
public:
    // Over once the answer is there, a path or none.
    bool IsPending() const { return isPending; }

    // From the first point to the last. Where the target can't be reached the path ends as near as possible.
    const std::vector<Vector3>& Corners() const { return corners; }
    bool IsPartial() const { return isPartial; }

private:
    friend class NavMesh;

    Vector3 from;
    Vector3 to;
    uint32_t areas = NavArea::All;
    std::vector<Vector3> corners;
    bool isPending = true;
    bool isPartial = false;
};

// Where one can go in the loaded scenes.
class NavMesh
{
public:
    // The nearest point within a radius.
    static std::optional<Vector3> NearestPoint(const Vector3& position, float radius, uint32_t areas = NavArea::All);

    // At most a few paths are worked out in a frame, in the order in which they were asked for. Forgetting the request
    // takes it back.
    static std::shared_ptr<const PathRequest> FindPath(const Vector3& from, const Vector3& to,
                                                       uint32_t areas = NavArea::All);
};
