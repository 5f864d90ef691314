#pragma once

#include "Engine/Objects/SceneObject.h"

class BoxCollider;

// A box before or beside a car that notices what is in its way.
class VehicleSensor final : public Component
{
public:
    void SetStartCenterAndSize(const Vector3& center, const Vector3& size);
    // Makes the box longer, to the front.
    void SetZExpand(float expand);
    void ResetExpand() { SetZExpand(0.0f); }

    // Stays true until the reset.
    bool IsBlocked() const { return isBlocked; }
    void ResetState() { isBlocked = false; }

    void SetActiveSensor(bool active) { Object().SetActive(active); }

    void TriggerStayed(Collider& other) override;
    void Describe(Fields& fields) override;

private:
    // What drives ahead at least as fast is in nobody's way.
    bool DrivesOn(const Collider& other) const;

    // Set by designers
    Ref<BoxCollider> trigger;
    bool ignoresWhatDrivesOn = false;

    Vector3 startSize;
    Vector3 startCenter;
    bool isBlocked = false;
};
