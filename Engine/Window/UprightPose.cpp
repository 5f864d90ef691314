#include "Engine/Window/UprightPose.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Window/Screen.h"

static const ComponentClass<UprightPose> componentClass{"UprightPose"};

void UprightPose::Describe(Fields& fields)
{
    fields("position", position)("rotation", rotation);
}

void UprightPose::Frame()
{
    Turn(Screen::Aspect() < 1.0f);
}

void UprightPose::Turn(bool toUpright)
{
    if (isUpright == toUpright)
        return;
    isUpright = toUpright;
    if (!isUpright)
        return Object().SetLocalPose(widePosition, wideRotation);
    widePosition = Object().LocalPosition();
    wideRotation = Object().LocalRotation();
    Object().SetLocalPose(position, Quaternion::Euler(rotation));
}
