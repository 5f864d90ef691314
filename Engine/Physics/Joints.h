#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Component.h"

class Rigidbody;

// Ties the body on its object to another one, in the pose that both have when the joint is switched on or connected.
class Joint : public Component
{
public:
    // None ties the body to the world.
    Rigidbody* ConnectedBody() const { return connectedBody.Get(); }
    void SetConnectedBody(Rigidbody* body);

    void Describe(Fields& fields) override;

protected:
    Ref<Rigidbody> connectedBody;
    Vector3 anchor; // in the body's own space, as is the axis
    Vector3 axis = Vector3::Right;
};

// Leaves the turn about one axis free.
class HingeJoint final : public Joint
{
public:
    void Describe(Fields& fields) override;

private:
    bool limited = false;
    float lowLimit = 0.0f; // degrees
    float highLimit = 0.0f;
};

// Joins two bones: a turn about the axis (twist) and to the sides of it (swing), each within limits.
class RagdollJoint final : public Joint
{
public:
    void Describe(Fields& fields) override;

private:
    Vector3 swingAxis = Vector3::Up; // the first of the two swings turns about it, the second about the third axis
    float lowTwist = -20.0f;         // degrees
    float highTwist = 70.0f;
    float swing = 40.0f; // to each side
    float secondSwing = 40.0f;
};
