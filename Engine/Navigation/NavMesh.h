#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <optional>

// Kinds of ground. A mask of their bits says where one may go.
NAMED_ENUM(NavArea, Walk = 0, Drive = 1)

constexpr uint32_t NavAreaBit(NavArea area)
{
    return 1u << static_cast<int>(area);
}
constexpr uint32_t AllNavAreas = 0xffffffff;

// Where one can go in the loaded scenes, as their NavSurfaces say. Paths are found by a PathRequest.
namespace NavMesh
{
// The nearest point within a radius.
std::optional<Vector3> NearestPoint(const Vector3& position, float radius, uint32_t areas = AllNavAreas);

// Along the ground towards a point, as far as one gets. Away from all ground one stays.
Vector3 MoveAlong(const Vector3& from, const Vector3& to, uint32_t areas = AllNavAreas);
}
