#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

// The spaces that designers have closed to the camera.
class ICameraBoundsManager : public virtual IBean
{
public:
    // Where the camera is to stay instead; false when the point is free.
    virtual bool BorderPosition(const Vector3& sourcePosition, Vector3& nearestPosition) const = 0;
};
