/*
 * Drives lamps and rotors by a phase that each one keeps for itself and that runs from 0 to 1 at a
 * common frequency.
 */
#include "Mission/Vehicle/BeaconLights.h"

static const ComponentClass<BeaconLights> componentClass{"BeaconLights"};

void BeaconLights::Describe(Fields& fields)
{
    fields("beaconColors", beaconColors)("renderers", renderers)("rotors", rotors)("frequency", frequency);
}

void BeaconLights::ResetToDefault()
{
    // Sets only the phases. Colours, halos and bones follow at the next ProcessFixedUpdate.
    for (BeaconRenderer& lamp : renderers)
        lamp.localTime = lamp.baseDelay;
    for (RotationGear& rotor : rotors)
        rotor.localTime = rotor.baseDelay;
}

void BeaconLights::ProcessFixedUpdate(float deltaTime)
{
    static const int colour = ShaderValues::IdOf("_Color");
    // Part of a round in this step: 2 rounds a second and 0.02 seconds give 0.04, so a round takes
    // 25 steps.
    const float progress = frequency * deltaTime;
    for (BeaconRenderer& lamp : renderers)
    {
        // Repeat wraps the phase and keeps the rest: 0.98 + 0.04 becomes 0.02.
        lamp.localTime = Repeat(lamp.localTime + progress, 1.0f);
        if (lamp.haloContainer)
            lamp.haloContainer->SetActive(lamp.localTime > 0.5f);
        lamp.renderer->Values().SetColour(colour, beaconColors.Evaluate(lamp.localTime));
    }
    for (RotationGear& rotor : rotors)
    {
        rotor.localTime = Repeat(rotor.localTime + progress, 1.0f);
        // Set from the phase and not added up, so no error gathers: 0.25 is a turn of 90 degrees.
        rotor.rotationBone->SetRotation(Quaternion::AngleAxis(rotor.localTime * 360.0f, Vector3::Up));
    }
}
