#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/UniversalDialing/IDialableManager.h"

class SceneObject;

// Owners of what the player can lift and throw without touching it.
class ITelekinesisReactable : public virtual IDialableManager
{
public:
    // Again and again while the entity is held.
    virtual void Grab(int id, const Vector3& velocity) = 0;
    virtual void GrabEnd(int id) = 0;

    // None when there is nothing to hold.
    virtual SceneObject* GetTransformForGrab(int id) = 0;
};
