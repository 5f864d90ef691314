#pragma once

// A component that is told when its object is taken from a pool, and when it is given back.
class IInitable
{
public:
    virtual ~IInitable() = default;

    // After the object was switched on.
    virtual void Init() = 0;

    // After the object was switched off.
    virtual void DeInit() = 0;
};
