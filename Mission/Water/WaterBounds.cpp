#include "Mission/Water/WaterBounds.h"

static const ComponentClass<SimpleWaterBounds> simpleClass{"SimpleWaterBounds"};
static const ComponentClass<ComplexWaterBounds> complexClass{"ComplexWaterBounds"};

bool SimpleWaterBounds::GetWaterInteraction(const Vector3& worldPosition, float& waterHeight) const
{
    const bool isInside = Contains(worldPosition);
    waterHeight = isInside ? Value().High().y : 0.0f;
    return isInside;
}

// The surface is where the way straight up leaves the box.
bool ComplexWaterBounds::GetWaterInteraction(const Vector3& worldPosition, float& waterHeight) const
{
    waterHeight = 0.0f;
    if (!Contains(worldPosition))
        return false;
    const Vector3 up = Object().ToLocalDirection(Vector3::Up).Normalised();
    const Ray fromAbove{Object().ToLocalPoint(worldPosition) + up * (size.Length() + 1.0f), -up};
    float distance;
    if (Value().Raycast(fromAbove, distance))
        waterHeight = Object().ToWorldPoint(fromAbove.At(distance)).y;
    return true;
}
