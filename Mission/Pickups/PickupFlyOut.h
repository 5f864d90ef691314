#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/ComponentClass.h"

class IPickupManager;
class Rigidbody;
class TrailRenderer;

// Carries a thrown pickup until it touches the ground.
class PickupFlyOut final : public Component
{
public:
    void Init(IPickupManager& pickupManager, int newId, const Vector3& velocity, Collider* ignoredCollider);
    void DeInit();

    void TriggerEntered(Collider& collider) override;
    void Describe(Fields& fields) override;

private:
    Ref<Rigidbody> rBody; // set by designers, as the next two
    LayerMask groundLayerMask;
    Ref<TrailRenderer> trailRenderer;

    IPickupManager* pickupManagerLink = nullptr; // none while it doesn't fly
    int id = -1;
    Ref<Collider> lastIgnoredCollider;
};
