#pragma once

class INPCHolder
{
public:
    virtual ~INPCHolder() = default;
    virtual int GetNpcCount() const = 0;
};
