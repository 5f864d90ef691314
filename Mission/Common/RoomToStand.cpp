#include "Mission/Common/RoomToStand.h"

#include "Engine/Physics/Physics.h"

#include <algorithm>
#include <array>

namespace
{
// Metres
struct RoomSize
{
    float radius;
    float height;
};
constexpr RoomSize BareRoom{.radius = 0.2f, .height = 1.7f}; // smaller than the body, which may touch a wall
constexpr RoomSize StandingRoom{.radius = 0.3f, .height = 1.9f};
constexpr RoomSize FallingRoom{.radius = 0.8f, .height = 2.6f};

bool IsRoomFree(const Vector3& feet, const RoomSize& size, LayerMask solid)
{
    constexpr float knees = 0.4f;
    return !Physics::IsTouching(QueryShape::Capsule(feet + Vector3::Up * (knees + size.radius),
                                                    feet + Vector3::Up * (size.height - size.radius), size.radius),
                                solid, Triggers::Ignored);
}

// What has a body may be what he lies under.
bool IsWallBeforeRoom(const Vector3& start, const Vector3& way, float distance, LayerMask solid)
{
    std::array<RaycastHit, 30> hits;
    const int count = Physics::RaycastAll(start, way, distance, hits, solid, Triggers::Ignored);
    return std::any_of(hits.begin(), hits.begin() + count, [](const RaycastHit& hit) { return !hit.Body(); });
}

std::optional<Vector3> FindFreeRoom(const Vector3& hips, const RoomSize& size, LayerMask solid, float deepest)
{
    constexpr float highestStep = 0.5f;
    constexpr float farthest = 10.0f;
    const Vector3 start = hips + Vector3::Up * highestStep;
    for (float distance = 0.0f; distance <= farthest; distance += 0.5f)
    {
        const float nextTurn = distance > 0.0f ? 30.0f : 360.0f;
        for (float turn = 0.0f; turn < 360.0f; turn += nextTurn)
        {
            const Vector3 way = Quaternion::Euler(0.0f, turn, 0.0f) * Vector3::Forward;
            RaycastHit ground;
            if (Physics::Raycast(start + way * distance, -Vector3::Up, highestStep + deepest, ground, solid,
                                 Triggers::Ignored) &&
                IsRoomFree(ground.point, size, solid) && !IsWallBeforeRoom(start, way, distance, solid))
                return ground.point;
        }
    }
    return std::nullopt;
}
}

bool HasRoomToStand(const Vector3& feet, LayerMask solid)
{
    return IsRoomFree(feet, BareRoom, solid);
}

std::optional<Vector3> FindRoomToStand(const Vector3& hips, LayerMask solid, float deepest)
{
    return FindFreeRoom(hips, StandingRoom, solid, deepest);
}

std::optional<Vector3> FindRoomToFall(const Vector3& hips, LayerMask solid)
{
    return FindFreeRoom(hips, FallingRoom, solid, 1.5f);
}
