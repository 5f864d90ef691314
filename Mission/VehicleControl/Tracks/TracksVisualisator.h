#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Renderer.h"

class Suspension;

// The tracks of a tank: they follow its wheels and run.
class TracksVisualisator
{
public:
    void ProcessUpdate(std::span<const Suspension> suspensions);

    void Describe(Fields& fields);

private:
    // Set by designers
    std::vector<Ref<SceneObject>> trackBones; // by wheel; each lies below its own
    float yTrackOffset = 0.1f;                // metres
    std::vector<Ref<Renderer>> trackRenderers;
    float trackRotationSpeed = 0.005f; // pictures of the track in a second for each turn a minute of the wheels

    float trackOffset = 0.0f;
};
