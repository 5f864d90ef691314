#pragma once

#include "Engine/Objects/Ref.h"

struct Collision;

// Wants to know of the contacts of another object.
class ICollisionEnter : public virtual Tracked
{
public:
    virtual void OnCollisionEnter(const Collision& collision) = 0;
};
