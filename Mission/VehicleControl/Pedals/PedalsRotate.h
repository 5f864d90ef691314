#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"

// The crank of a bicycle, which turns while the rider pedals. Its pedals stay level.
class PedalsRotate
{
public:
    void FixedUpdateProcess(float pedalling, float driveRPM);

    void Describe(Fields& fields);

private:
    // Set by designers
    Ref<SceneObject> crank;
    std::vector<Ref<SceneObject>> pedals; // children of the crank
    float rotateFactor = 0.001f;          // degrees in a physics step for each turn a minute of the drive

    float degrees = 0.0f;
};
