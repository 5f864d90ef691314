#pragma once

#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

// A box that designers place. Who uses it decides whether it moves and turns with its object.
class SpatialBounds : public Component
{
public:
    // As designers set it, wherever the object is.
    Bounds Value() const { return Bounds::FromSize(center, size); }
    Matrix4 LocalToWorldMatrix() const { return Object().WorldMatrix(); }

    void Describe(Fields& fields) override { fields("center", center)("size", size); }

    Vector3 center;
    Vector3 size = Vector3::One;
};
