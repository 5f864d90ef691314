#pragma once

#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(SourceOwnerType, NPC = 0, Vehicle = 1, PDO = 2, Boss = 3)

// A trigger volume that stands for an entity.
class ISourceWithID
{
public:
    virtual ~ISourceWithID() = default;
    virtual int GetID() const = 0;
    virtual SourceOwnerType GetSourceOwnerType() const = 0;
};
