#include "Mission/Vehicle/VehicleSit.h"

#include "Engine/Data/RequiredFields.h"

void VehiclePart::SetActivePart(bool active)
{
    if (root)
        root->SetActive(active);
}

void VehicleSit::Describe(Fields& fields)
{
    VehiclePart::Describe(fields);
    fields("doorJoint", doorJoint);
    Required(fields)("openPosition", openPosition)("sitPosition", sitPosition);
    Required(fields)("damageCheckSitPosition", damageCheckSitPosition);
    fields("damageCheckCylinderRadius", damageCheckCylinderRadius);
    fields("damageCheckCylinderHeight", damageCheckCylinderHeight)("maxOpenAngle", maxOpenAngle);
    fields("speedOpen", speedOpen)("animationEasing", animationEasing)("sitPositionEnum", sitPositionEnum);
    fields("humanoidIKFollowTargets", humanoidIKFollowTargets);
}

void VehicleSit::Open(bool withAnimation)
{
    if (!withAnimation)
        currentState = DoorState::OPEN;
    else if (currentState == DoorState::CLOSE || currentState == DoorState::CLOSEPROCESS)
        currentState = DoorState::OPENPROCESS;
}

void VehicleSit::Close(bool withAnimation)
{
    if (!withAnimation)
        currentState = DoorState::CLOSE;
    else if (currentState == DoorState::OPEN || currentState == DoorState::OPENPROCESS)
        currentState = DoorState::CLOSEPROCESS;
}

void VehicleSit::AnimationProcess(float deltaTime)
{
    const float before = currentAnimationProgress;
    switch (currentState)
    {
    case DoorState::OPEN:
        currentAnimationProgress = 1.0f;
        break;
    case DoorState::CLOSE:
        currentAnimationProgress = 0.0f;
        break;
    case DoorState::OPENPROCESS:
        currentAnimationProgress += speedOpen * deltaTime;
        if (currentAnimationProgress > 1.0f)
            currentState = DoorState::OPEN;
        break;
    case DoorState::CLOSEPROCESS:
        currentAnimationProgress -= speedOpen * deltaTime;
        if (currentAnimationProgress < 0.0f)
            currentState = DoorState::CLOSE;
        break;
    }
    if (currentAnimationProgress != before)
        RotateDoor();
}

void VehicleSit::SetCurrentAnimationProgress(float progress)
{
    currentAnimationProgress = progress;
    RotateDoor();
}

void VehicleSit::RotateDoor()
{
    if (doorJoint)
        doorJoint->SetLocalRotation(
            Quaternion::AngleAxis(animationEasing.Evaluate(currentAnimationProgress) * maxOpenAngle, Vector3::Up));
}

Vector3 VehicleSit::OnTheWay(const Vector3& beside, const Vector3& up, float heightInAnimation, float way) const
{
    const float height = Dot(sitPosition->Position() - beside, up) - heightInAnimation;
    return beside + up * (height * way);
}

void VehicleSit::ToggleDamageCollider(bool isOn)
{
    if (damageCheckSitPosition && damageCheckSitPosition->IsActive() != isOn)
        damageCheckSitPosition->SetActive(isOn);
}
