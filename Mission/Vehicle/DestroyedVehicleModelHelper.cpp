#include "Mission/Vehicle/DestroyedVehicleModelHelper.h"

#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<DestroyedVehicleModelHelper> componentClass{"DestroyedVehicleModelHelper"};

void DestroyedVehicleModelHelper::Describe(Fields& fields)
{
    VehicleModelHelper::Describe(fields);
    fields("forceOfExplosion", forceOfExplosion)("partsForScatterring", partsForScatterring);
}

void DestroyedVehicleModelHelper::ResetDetachParts()
{
    if (parts.empty())
        for (const Ref<Rigidbody>& body : partsForScatterring)
            parts.push_back({body, body->Object().LocalPosition(), body->Object().LocalRotation()});
    for (const Part& part : parts)
    {
        part.body->Object().SetLocalPose(part.localPosition, part.localRotation);
        part.body->SetVelocity({});
        part.body->SetAngularVelocity({});
    }
}

void DestroyedVehicleModelHelper::DetachParts()
{
    for (const Part& part : parts)
    {
        const Vector3 direction = (part.body->Object().Position() - Object().Position()).Normalised();
        part.body->AddForce(direction * forceOfExplosion, ForceMode::Impulse);
    }
}
