#pragma once

// The body of an entity, on the root object of what it simulates.
class IWithID
{
public:
    virtual ~IWithID() = default;

    virtual int ID() const = 0;
};
