#pragma once

// Owners of entities that take one out of the world at once.
class IForcedRemove
{
public:
    virtual ~IForcedRemove() = default;

    // False when the entity is not owned.
    virtual bool ForcedRemoveObjectByID(int id) = 0;
};
