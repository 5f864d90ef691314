#include "Engine/Physics/Joint.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Rigidbody.h"

#include <btBulletDynamicsCommon.h>

#include "Engine/Physics/BulletMaths.inl"

#include <utility>

static const ComponentClass<HingeJoint> hingeClass{"HingeJoint"};
static const ComponentClass<RagdollJoint> ragdollClass{"RagdollJoint"};

Joint::Joint() = default;

Joint::~Joint()
{
    if (constraint)
        PhysicsWorld::Get().Remove(*this);
}

void Joint::Describe(Fields& fields)
{
    fields("connectedBody", connectedBody)("anchor", anchor)("axis", axis);
}

void Joint::Created()
{
    // Later an empty reference may mean that the other body is gone.
    isTiedToWorld = !connectedBody;
}

void Joint::SwitchedOn()
{
    isPlaced = isPlaced && !isTiedToWorld;
    PhysicsWorld::Get().Add(*this);
}

void Joint::SwitchedOff()
{
    PhysicsWorld::Get().Remove(*this);
}

void Joint::SetConnectedBody(Rigidbody* body)
{
    if (body == connectedBody.Get() && isTiedToWorld == !body)
        return;
    Disconnect();
    connectedBody = body;
    isTiedToWorld = !body;
    isPlaced = false;
    if (IsActiveAndEnabled())
        PhysicsWorld::Get().Changed(*this);
}

void Joint::Connect()
{
    Rigidbody* own = Object().Get<Rigidbody>();
    Rigidbody* other = connectedBody.Get();
    btRigidBody* ownBullet = own ? own->BulletBody() : nullptr;
    btRigidBody* otherBullet = isTiedToWorld ? &btTypedConstraint::getFixedBody()
                               : other       ? other->BulletBody()
                                             : nullptr;
    if (constraint || !ownBullet || !otherBullet || own == other)
        return;

    const Vector3 x = axis.IsZero() ? Vector3::Right : axis.Normalised();
    Vector3 y = SecondAxis() - x * Dot(SecondAxis(), x);
    if (y.IsZero())
        y = std::abs(x.y) < 0.9f ? Cross(x, Vector3::Up) : Cross(x, Vector3::Right);
    y = y.Normalised();
    const Quaternion ownRotation = Quaternion::FromAxes(x, y, Cross(x, y));

    if (!std::exchange(isPlaced, true))
    {
        const SceneObject& here = Object();
        otherAnchor = here.Position() + here.Rotation() * anchor;
        otherRotation = here.Rotation() * ownRotation;
        if (other)
        {
            const Quaternion toOther = other->Object().Rotation().Inverse();
            otherAnchor = toOther * (otherAnchor - other->Object().Position());
            otherRotation = RestsTurnedAlike() ? ownRotation : toOther * otherRotation;
        }
    }

    const btTransform otherFrame = ToBullet(otherAnchor - (other ? other->centreOfMass : Vector3::Zero), otherRotation);
    const btTransform ownFrame = ToBullet(anchor - own->centreOfMass, ownRotation);
    auto made = std::make_unique<btGeneric6DofSpring2Constraint>(*otherBullet, *ownBullet, otherFrame, ownFrame);
    const auto [low, high] = GetLimits();
    // The library counts the other body's turn.
    made->setAngularLowerLimit(ToBullet(high * -DegreesToRadians));
    made->setAngularUpperLimit(ToBullet(low * -DegreesToRadians));
    PhysicsWorld::Get().GetSimulation().World().addConstraint(made.get(), true);
    constraint = std::move(made);
    ownBullet->activate();
}

void Joint::Disconnect()
{
    if (!constraint)
        return;
    constraint->getRigidBodyA().activate();
    constraint->getRigidBodyB().activate();
    PhysicsWorld::Get().GetSimulation().World().removeConstraint(constraint.get());
    constraint = nullptr;
}

bool Joint::Joins(const Rigidbody& body) const
{
    return constraint &&
           (&constraint->getRigidBodyA() == body.BulletBody() || &constraint->getRigidBodyB() == body.BulletBody());
}

void HingeJoint::Describe(Fields& fields)
{
    Joint::Describe(fields);
    fields("limited", limited)("lowLimit", lowLimit)("highLimit", highLimit);
}

Joint::Limits HingeJoint::GetLimits() const
{
    return {{limited ? lowLimit : 1.0f, 0.0f, 0.0f}, {limited ? highLimit : -1.0f, 0.0f, 0.0f}};
}

void RagdollJoint::Describe(Fields& fields)
{
    Joint::Describe(fields);
    fields("swingAxis", swingAxis)("lowTwist", lowTwist)("highTwist", highTwist);
    fields("swing", swing)("secondSwing", secondSwing);
}

Joint::Limits RagdollJoint::GetLimits() const
{
    return {{lowTwist, -swing, -secondSwing}, {highTwist, swing, secondSwing}};
}
