#pragma once

#include "Engine/Maths/Matrix4.h"
#include "Engine/Objects/Ref.h"

// A body of water.
class IWaterBounds : public virtual Tracked
{
public:
    virtual Vector3 Center() const = 0;
    virtual Vector3 Extents() const = 0;
    virtual Matrix4 LocalToWorldMatrix() const = 0;
    virtual bool Contains(const Vector3& worldPosition) const = 0;

    // The height of the surface when the point is in it.
    virtual bool GetWaterInteraction(const Vector3& worldPosition, float& waterHeight) const = 0;
};
