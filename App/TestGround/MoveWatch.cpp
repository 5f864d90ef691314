/*
 * Compares the object's pose in each frame with the one kept at the last note. Small steps add up
 * until a limit is reached; then it logs and calls Started again to measure from the new pose.
 */
#include "App/TestGround/MoveWatch.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

static const ComponentClass<MoveWatch> componentClass{"MoveWatch"};

void MoveWatch::Describe(Fields& fields)
{
    fields("distance", distance)("angle", angle);
}

void MoveWatch::Started()
{
    position = Object().Position();
    rotation = Object().Rotation();
}

void MoveWatch::Frame()
{
    const bool hasMoved = Distance(Object().Position(), position) >= distance;
    if (!hasMoved && Angle(Object().Rotation(), rotation) < angle)
        return;
    // If both limits are reached in one frame, only the move is noted.
    Log::Info("{} {}", Object().Name(), hasMoved ? "has moved" : "has turned");
    Started();
}
