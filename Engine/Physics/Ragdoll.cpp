#include "Engine/Physics/Ragdoll.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<Ragdoll> componentClass{"Ragdoll"};

void Ragdoll::Describe(Fields& fields)
{
    fields("simulated", simulated);
}

void Ragdoll::SetSimulated(bool isSimulated)
{
    simulated = isSimulated;
}
