#pragma once

struct Collision;

// Wants to know of the contacts of another object.
class ICollisionEnter
{
public:
    virtual ~ICollisionEnter() = default;
    virtual void OnCollisionEnter(const Collision& collision) = 0;
};
