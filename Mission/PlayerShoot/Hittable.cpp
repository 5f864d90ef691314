#include "Mission/PlayerShoot/Hittable.h"

#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collider.h"

static const ComponentClass<Hittable> componentClass{"Hittable"};

void Hittable::Describe(Fields& fields)
{
    fields("bodyPartType", bodyPartType)("posibleHitPositions", posibleHitPositions)("radius", radius);
}

Vector3 Hittable::RandomHitPosition() const
{
    if (const auto* collider = Object().Get<Collider>())
        return collider->WorldBounds().centre;
    if (posibleHitPositions.empty())
        return Object().Position();
    const int index = Random::Range(0, static_cast<int>(posibleHitPositions.size()));
    return Object().ToWorldPoint(posibleHitPositions[index]);
}

bool Hittable::IsOnWay(const Ray& ray) const
{
    if (radius <= 0.0f || posibleHitPositions.empty())
        return false;
    const Vector3 middle = Object().ToWorldPoint(posibleHitPositions.front());
    const float way = Dot(middle - ray.origin, ray.direction);
    return way > 0.0f && Distance(ray.At(way), middle) < radius * Object().WorldScale().y;
}
