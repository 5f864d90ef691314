#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

// A target that a marker on the screen points at.
class TargetMarkContainer
{
public:
    TargetMarkContainer(int targetID, int id, const Vector3& offset, const TargetMarkInfo& info)
        : targetID(targetID), id(id), offset(offset), targetMarkInfo(info)
    {
    }

    const std::string& MarkName() const { return targetMarkInfo.targetMarkName; }
    int TargetID() const { return targetID; }

    // Of its icon on the map.
    int ID() const { return id; }

    // From the target's position to the point that is marked.
    const Vector3& Offset() const { return offset; }
    const TargetMarkInfo& Info() const { return targetMarkInfo; }

    int distanceToPlayer = 0;
    Vector3 worldPosition;
    Quaternion worldRotation;
    double lastUpdateTime = 0.0; // game time

private:
    int targetID;
    int id;
    Vector3 offset;
    const TargetMarkInfo& targetMarkInfo;
};
