#include "Engine/Physics/Joints.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<HingeJoint> hingeClass{"HingeJoint"};
static const ComponentClass<RagdollJoint> ragdollClass{"RagdollJoint"};

void Joint::Describe(Fields& fields)
{
    fields("connectedBody", connectedBody)("anchor", anchor)("axis", axis);
}

void Joint::SetConnectedBody(Rigidbody* body) { connectedBody = body; }

void HingeJoint::Describe(Fields& fields)
{
    Joint::Describe(fields);
    fields("limited", limited)("lowLimit", lowLimit)("highLimit", highLimit);
}

void RagdollJoint::Describe(Fields& fields)
{
    Joint::Describe(fields);
    fields("swingAxis", swingAxis)("lowTwist", lowTwist)("highTwist", highTwist);
    fields("swing", swing)("secondSwing", secondSwing);
}
