#pragma once

// Whoever has people in the city. Together they must not be too many.
class INPCHolder
{
public:
    virtual ~INPCHolder() = default;
    virtual int GetNpcCount() const = 0;
};
