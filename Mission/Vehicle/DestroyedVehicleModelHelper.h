#pragma once

#include "Mission/Vehicle/VehicleModelHelper.h"

// The model of a wreck. Some parts come off and fly about.
class DestroyedVehicleModelHelper final : public VehicleModelHelper
{
public:
    // Back to where they belong.
    void ResetDetachParts();
    void DetachParts();

    void Describe(Fields& fields) override;

private:
    struct Part
    {
        Ref<Rigidbody> body;
        Vector3 localPosition; // at rest, as the next
        Quaternion localRotation;
    };

    // Set by designers
    float forceOfExplosion = 0.0f; // newton seconds; each part gets them twice
    std::vector<Ref<Rigidbody>> partsForScatterring;

    std::vector<Part> parts; // filled at the first use
};
