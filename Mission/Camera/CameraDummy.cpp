#include "Mission/Camera/CameraDummy.h"

#include "Engine/Physics/Rigidbody.h"

void CameraDummy::Created()
{
    Object().Get<Rigidbody>()->SetKinematic(true);
    Object().Get<Collider>()->SetTrigger(true);
}
