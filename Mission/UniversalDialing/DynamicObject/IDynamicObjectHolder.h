#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IDynamicObjectHolder : public virtual IDialableManager
{
public:
    // Moves the entity out of a circle, or removes it.
    virtual void ClearAreaFromObject(int idObject, const Vector3& worldPos, float radius) = 0;
};
