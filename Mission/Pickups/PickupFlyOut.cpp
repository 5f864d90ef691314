#include "Mission/Pickups/PickupFlyOut.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Picture/TrailRenderer.h"
#include "Mission/Pickups/IPickupManager.h"

static const ComponentClass<PickupFlyOut> componentClass{"PickupFlyOut"};

void PickupFlyOut::Describe(Fields& fields)
{
    fields("rBody", rBody)("groundLayerMask", groundLayerMask)("trailRenderer", trailRenderer);
}

void PickupFlyOut::Init(IPickupManager& pickupManager, int newId, const Vector3& velocity, Collider* ignoredCollider)
{
    pickupManagerLink = &pickupManager;
    id = newId;
    lastIgnoredCollider = ignoredCollider;
    rBody->SetVelocity(velocity);
}

void PickupFlyOut::DeInit()
{
    pickupManagerLink = nullptr;
    id = -1;
    lastIgnoredCollider = nullptr;
    if (trailRenderer)
        trailRenderer->Clear();
}

void PickupFlyOut::TriggerEntered(Collider& collider)
{
    if (pickupManagerLink && !collider.IsTrigger() && lastIgnoredCollider != &collider &&
        groundLayerMask.Has(collider.Object().Layer()))
        pickupManagerLink->FlyOutLanded(id, Object().Position());
}
