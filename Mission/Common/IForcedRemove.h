#pragma once

class IForcedRemove
{
public:
    virtual ~IForcedRemove() = default;

    // False when the entity is not owned.
    virtual bool ForcedRemoveObjectByID(int id) = 0;
};
