#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Objects/Ref.h"

class Collider;
class SceneObject;

NAMED_ENUM(SourceOwnerType, NPC = 0, Vehicle = 1, PDO = 2, Boss = 3)

// A trigger volume that stands for an entity.
class ISourceWithID : public virtual Tracked
{
public:
    virtual int GetID() const = 0;
    virtual SourceOwnerType GetSourceOwnerType() const = 0;

    // The root of the entity; none once it is gone.
    virtual SceneObject* GetMainObjectTransform() const = 0;

    // The volume itself.
    virtual Collider* GetSourceCollider() const = 0;
};
