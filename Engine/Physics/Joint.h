#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"

#include <memory>

class Rigidbody;
class btTypedConstraint;

// Ties the body on its object to another one, or to the world, while both are active. Joined bodies don't touch each
// other.
class Joint : public Component
{
public:
    ~Joint() override;

    // In the pose that both have now. None ties the body to the world.
    void SetConnectedBody(Rigidbody* body);

    void Describe(Fields& fields) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    Joint();

    // How far the body may turn about the joint's x, y and z, in degrees. What begins above its end is free.
    struct Limits
    {
        Vector3 low;
        Vector3 high;
    };
    virtual Limits GetLimits() const = 0;

    // Where the joint's y points in the body's own space; its x is the axis.
    virtual Vector3 SecondAxis() const { return Vector3::Zero; }

    // Whether angles count from the pose in which both bodies are turned alike, or from the one at the connection.
    virtual bool RestsTurnedAlike() const { return false; }

private:
    friend class PhysicsWorld;

    void Connect();
    void Disconnect();
    bool Joins(const Rigidbody& body) const;

    Ref<Rigidbody> connectedBody;
    Vector3 anchor; // in the body's own space, as is the axis
    Vector3 axis = Vector3::Right;

    bool isTiedToWorld = true;
    bool isPlaced = false;
    Vector3 otherAnchor; // the joint in the other body's space, or in the world
    Quaternion otherRotation;
    std::unique_ptr<btTypedConstraint> constraint;
};

// Leaves the turn about one axis free.
class HingeJoint final : public Joint
{
public:
    void Describe(Fields& fields) override;

private:
    Limits GetLimits() const override;

    bool limited = false;
    float lowLimit = 0.0f; // degrees
    float highLimit = 0.0f;
};

// Joins two bones, whose bodies are turned alike while the figure stands at rest: a turn about the axis (twist) and to
// the sides of it (swing), each within limits.
class RagdollJoint final : public Joint
{
public:
    void Describe(Fields& fields) override;

private:
    Limits GetLimits() const override;
    Vector3 SecondAxis() const override { return swingAxis; }
    bool RestsTurnedAlike() const override { return true; }

    Vector3 swingAxis = Vector3::Up; // the first swing turns about it, the second about the third axis
    float lowTwist = -20.0f;         // degrees
    float highTwist = 70.0f;
    float swing = 40.0f; // to each side, below 90
    float secondSwing = 40.0f;
};
