#pragma once

#include "Engine/Maths/Quaternion.h"

// A place in the city where a mini-game can be played.
class IMiniGameObject
{
public:
    virtual ~IMiniGameObject() = default;
    virtual Vector3 Position() const = 0;
};

class ITreadmillObject : public IMiniGameObject
{
public:
    // Where one runs.
    virtual Vector3 RunPosition() const = 0;
    virtual Quaternion RunRotation() const = 0;
};

class IATMObject : public IMiniGameObject
{
};
