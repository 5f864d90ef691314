#pragma once

#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(EntityType, NPC = 0, Vehicle = 1, PDO = 2, Boss = 3)

// Owners of entities of one kind.
class IEntityProcessor
{
public:
    virtual ~IEntityProcessor() = default;

    // The kind of all entities of this manager.
    virtual EntityType GetTargetType() const = 0;
};
