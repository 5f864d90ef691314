#pragma once

#include "Engine/Maths/Matrix4.h"

// A shape in the world. Centres are local.
class ITopology
{
public:
    virtual ~ITopology() = default;
    virtual Matrix4 LocalToWorldMatrix() const = 0;
};

class IBox : public virtual ITopology
{
public:
    virtual Vector3 Size() const = 0;
    virtual Quaternion Rotation() const = 0;
    virtual Vector3 Center() const = 0;
};

class ISphere : public virtual ITopology
{
public:
    virtual Vector3 Center() const = 0;
    virtual float Radius() const = 0;
};
