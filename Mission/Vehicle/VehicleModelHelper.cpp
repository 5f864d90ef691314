/*
 * Passes on to the parts of a vehicle's model what is wanted of the whole: who hears of contacts,
 * the paint, the frost and the mounting of guns. Colliders, routers and renderers are gathered
 * once, by Linked, so methods that need them go through it instead of reading the lists directly.
 */
#include "Mission/Vehicle/VehicleModelHelper.h"

#include "Common/VehicleColors/VehiclePalette.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Picture/Renderer.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterRouter.h"
#include "Mission/Vehicle/BeaconLights.h"
#include "Shaders/DravonShaderHelper.h"

void VehicleModelHelper::Describe(Fields& fields)
{
    fields("seats", seats)("mainGuns", mainGuns)("secondGuns", secondGuns);
    fields("dropRagdollColliders", dropRagdollColliders);
    fields("ignoreCollisionEnterColliders", ignoreCollisionEnterColliders);
    fields("damageParticlePoint", damageParticlePoint)("beaconLights", beaconLights);
    fields("shadowSettings", shadowSettings)("sourceSize", sourceSize)("sourceOffset", sourceOffset);
}

VehicleModelHelper& VehicleModelHelper::Linked()
{
    // The exchange sets the flag and gives its old value, so only the first call searches. Parts
    // that are added to the model later don't get into the lists.
    if (std::exchange(isLinked, true))
        return *this;
    for (Collider* collider : Object().GetAllInChildren<Collider>(true))
        allColliders.push_back(collider);
    collisionEnterRouters = Object().GetAllInChildren<CollisionEnterRouter>(true);
    colorizedParts = Object().GetAllInChildren<Renderer>(true);
    return *this;
}

void VehicleModelHelper::RouteCollisionsTo(ICollisionEnter* receiver)
{
    for (CollisionEnterRouter* router : Linked().collisionEnterRouters)
        router->collisionEnterReciever = receiver;
}

bool VehicleModelHelper::IsDropRagdollCollider(const Collider& collider) const
{
    // Compares addresses: only a collider of this very model matches, not its like in another
    // copy.
    return std::ranges::find(dropRagdollColliders, &collider, &Ref<Collider>::Get) != dropRagdollColliders.end();
}

void VehicleModelHelper::SetupGuns(Rigidbody* body)
{
    // The braces copy both lists, but the copied references lead to the same turrets. A turret
    // that stands in both is set up twice.
    for (const auto& guns : {mainGuns, secondGuns})
        for (const Ref<Turret>& gun : guns)
            gun->SetupTurret(body);
}

void VehicleModelHelper::ResetGuns()
{
    for (const auto& guns : {mainGuns, secondGuns})
        for (const Ref<Turret>& gun : guns)
            gun->ResetPositionsRotations();
}

void VehicleModelHelper::ApplyColorToModel(const VehiclePalette& palette)
{
    using namespace DravonShaderHelper;
    SetMaterialsColorProperty(Linked().colorizedParts, RedPropertyID, palette.colorRedChannel);
    SetMaterialsColorProperty(Linked().colorizedParts, GreenPropertyID, palette.colorGreenChannel);
}

void VehicleModelHelper::SetFreezeAmount(float amount)
{
    // Passed on without limits, so the caller must keep to the range that the shader expects.
    DravonShaderHelper::SetMaterialsFloatProperty(Linked().colorizedParts, DravonShaderHelper::FreezePropertyID,
                                                  amount);
}
