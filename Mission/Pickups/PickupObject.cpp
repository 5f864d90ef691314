#include "Mission/Pickups/PickupObject.h"

#include "Engine/Data/Fields.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"

static const ComponentClass<PickupObject> componentClass{"PickupObject"};

void PickupObject::Describe(Fields& fields)
{
    Required(fields)("rotatePivot", rotatePivot);
    fields("rotateSpeed", rotateSpeed);
}

void PickupObject::Rotate()
{
    rotatePivot->Rotate(rotateSpeed * Time::Delta(), Vector3::Up);
}
