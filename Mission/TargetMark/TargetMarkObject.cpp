#include "Mission/TargetMark/TargetMarkObject.h"

static const ComponentClass<TargetMarkObject> componentClass{"TargetMarkObject"};
static const ComponentClass<TargetMarkAdvancedObject> advancedClass{"TargetMarkAdvancedObject"};

void TargetMarkObject::SetDistanceText(int distance)
{
    if (distanceText)
        distanceText->SetText(std::to_string(distance));
}

void TargetMarkAdvancedObject::Describe(Fields& fields)
{
    TargetMarkObject::Describe(fields);
    fields("maximumDistance", maximumDistance)("markImage", markImage)("distancePlate", distancePlate);
}

void TargetMarkAdvancedObject::SetDistanceText(int distance)
{
    if (!distanceText)
        return;
    if (const bool isNear = distance < maximumDistance; isNear != isMarkActive)
        ActivateDeactivateMark(isNear);
    TargetMarkObject::SetDistanceText(distance);
}

void TargetMarkAdvancedObject::ActivateDeactivateMark(bool turnMarkOn)
{
    markImage->SetEnabled(turnMarkOn);
    distanceText->SetEnabled(turnMarkOn);
    if (distancePlate)
        distancePlate->SetEnabled(turnMarkOn);
    isMarkActive = turnMarkOn;
}
