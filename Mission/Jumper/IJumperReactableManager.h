#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class IJumperReactableManager : public virtual IDialableManager
{
public:
    // A jump pad throws the entity.
    virtual void ApplyJumperForce(int id, const Vector3& force) = 0;
};
