#include "Engine/Physics/PhysicsMaterial.h"

#include "Engine/Data/Fields.h"

static const AssetClass<PhysicsMaterial> assetClass{"PhysicsMaterial"};

void PhysicsMaterial::Describe(Fields& fields)
{
    fields("friction", friction)("footsteps", footsteps);
}
