#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Renderer.h"

// The flashing lights of police cars and ambulances. They flash while their object is active.
class BeaconLights final : public Component
{
public:
    void ResetToDefault();

    // To be called each physics step.
    void ProcessFixedUpdate(float deltaTime);

    void Describe(Fields& fields) override;

private:
    // Goes round from 0 to 1.
    struct PeriodicEntity
    {
        float baseDelay = 0.0f; // where it begins
        float localTime = 0.0f;
    };

    // A reflector that turns about.
    struct RotationGear : PeriodicEntity
    {
        Ref<SceneObject> rotationBone;

        void Describe(Fields& fields)
        {
            fields("baseDelay", baseDelay);
            Required(fields)("rotationBone", rotationBone);
        }
    };

    struct BeaconRenderer : PeriodicEntity
    {
        Ref<Renderer> renderer;
        Ref<SceneObject> haloContainer; // seen in the second half of each round

        void Describe(Fields& fields)
        {
            fields("baseDelay", baseDelay)("haloContainer", haloContainer);
            Required(fields)("renderer", renderer);
        }
    };

    // Set by designers
    Gradient beaconColors; // over one round
    std::vector<BeaconRenderer> renderers;
    std::vector<RotationGear> rotors;
    float frequency = 2.0f; // rounds a second
};
