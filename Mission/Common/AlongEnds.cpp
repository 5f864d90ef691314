#include "Mission/Common/AlongEnds.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"

#include <algorithm>
#include <array>
#include <span>

Vector3 AlongEnds(const Vector3& position, Vector3 velocity, float slowDownTime, float distance)
{
    static const LayerMask ends = Layers::Mask({"Ends"});
    const QueryShape reach = QueryShape::Sphere(position, velocity.Length() * slowDownTime + distance);
    std::array<Collider*, 32> near; // more than any location has
    const int count = Physics::Overlap(reach, near, ends);
    for (const Collider* end : std::span(near).first(count))
    {
        const Vector3 room = position - end->ClosestPoint(position);
        const Vector3 away = room.Normalised();
        const float allowed = (room.Length() - distance) / slowDownTime;
        velocity += away * std::max(0.0f, -Dot(velocity, away) - allowed);
    }
    return velocity;
}
