#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"
#include "Mission/UniversalDialing/IEntityProcessor.h"

class SceneObject;

class IRopeDraggableManager : public virtual IDialableManager, public virtual IEntityProcessor
{
public:
    // Pulls the entity and returns what the rope is fastened to, or none when it cannot be held.
    virtual SceneObject* Drag(int id, const Vector3& direction, float force) = 0;
};
