#pragma once

#include "Bindero/Core/IBean.h"

class Collider;

class IStaticColliderManager : public virtual IBean
{
public:
    // Whether it belongs to the city itself.
    virtual bool ColliderIsStatic(const Collider& collider) const = 0;
};
