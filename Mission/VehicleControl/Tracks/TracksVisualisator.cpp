#include "Mission/VehicleControl/Tracks/TracksVisualisator.h"

#include "Engine/Time/Time.h"
#include "Mission/VehicleControl/Suspension/Suspension.h"

void TracksVisualisator::Describe(Fields& fields)
{
    fields("trackBones", trackBones)("yTrackOffset", yTrackOffset)("trackRenderers", trackRenderers);
    fields("trackRotationSpeed", trackRotationSpeed);
}

void TracksVisualisator::ProcessUpdate(std::span<const Suspension> suspensions)
{
    if (trackRenderers.empty())
        return;

    float speeds = 0.0f;
    for (size_t i = 0; i < suspensions.size(); ++i)
    {
        const Wheel& wheel = suspensions[i].wheel;
        speeds += wheel.RawRPM();
        if (i < trackBones.size())
            trackBones[i]->SetLocalPosition(wheel.PositionInVehicle() +
                                            Vector3::Up * (yTrackOffset - wheel.ActualRadius()));
    }
    trackOffset = Repeat(trackOffset + speeds / suspensions.size() * Time::Delta() * trackRotationSpeed, 1.0f);
    static const int uvOffset = ShaderValues::IdOf("_UVOffsetX");
    for (const Ref<Renderer>& renderer : trackRenderers)
        renderer->Values().SetFloat(uvOffset, trackOffset);
}
