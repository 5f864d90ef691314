#pragma once

#include "Common/SpatialBounds/SpatialBounds.h"
#include "Mission/Water/IWaterBounds.h"

// A box of water that designers place.
class WaterBounds : public SpatialBounds, public IWaterBounds
{
public:
    Vector3 Center() const override { return center; }
    Vector3 Extents() const override { return size * 0.5f; }
};

// Stands where it was described, wherever its object is.
class SimpleWaterBounds final : public WaterBounds
{
public:
    Matrix4 LocalToWorldMatrix() const override { return {}; }
    bool Contains(const Vector3& worldPosition) const override { return Value().Contains(worldPosition); }
    bool GetWaterInteraction(const Vector3& worldPosition, float& waterHeight) const override;
};

// Moves and turns with its object.
class ComplexWaterBounds final : public WaterBounds
{
public:
    Matrix4 LocalToWorldMatrix() const override { return SpatialBounds::LocalToWorldMatrix(); }
    bool Contains(const Vector3& worldPosition) const override
    {
        return Value().Contains(Object().ToLocalPoint(worldPosition));
    }
    bool GetWaterInteraction(const Vector3& worldPosition, float& waterHeight) const override;
};
