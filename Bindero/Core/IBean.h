#pragma once

#include "Engine/Objects/Ref.h"

class SceneObject;

// A service that a context registers, injects and starts. Interfaces of services inherit it virtually:
// `class IStorageManager : public virtual IBean`.
class IBean : public virtual Tracked
{
};

class IPostResolved : public virtual IBean
{
public:
    // Once, after all beans of the context are injected. Runs after the beans in PostResolveDependency had theirs;
    // without that list, after the beans of the injected fields.
    virtual void PostResolved() = 0;
};

class IPreReturned : public virtual IBean
{
public:
    // On a prototype bean, before its object goes back to its pool.
    virtual void PreReturned() = 0;
};

class IKnowALoss : public virtual IBean
{
public:
    // When a prototype object that this bean watches goes back to its pool. See PrototypeBeans.
    virtual void KnowALoss(SceneObject& object, IBean& bean) = 0;
};
