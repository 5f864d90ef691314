#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Objects/Delegate.h"
#include "Engine/Objects/SceneObject.h"

// Called with a copy just before it goes back to its pool.
using PoolEvent = Delegate<SceneObject&>;

// Lends copies of templates. Each template has a pool of its own.
class IPoolManager : public virtual IBean
{
public:
    // Makes copies ahead of need. Does nothing when the template has a pool.
    virtual void InitPoolingTemplate(const SceneObject& prototype, int initialCount) = 0;

    // An active copy without a parent. Without a place it is put where the pool keeps its copies.
    // Fails when all copies that a pool may have are in use.
    virtual SceneObject& GetFromPool(const SceneObject& prototype) = 0;
    virtual SceneObject& GetFromPool(const SceneObject& prototype, const Vector3& position,
                                     const Quaternion& rotation) = 0;

    // The same, for the copy's component of a type. Fails when it has none.
    template <class T>
    T& GetFromPool(const SceneObject& prototype)
    {
        return ComponentOf<T>(GetFromPool(prototype));
    }
    template <class T>
    T& GetFromPool(const SceneObject& prototype, const Vector3& position, const Quaternion& rotation)
    {
        return ComponentOf<T>(GetFromPool(prototype, position, rotation));
    }
    template <std::derived_from<Component> T>
    T& GetFromPool(const T& prototype)
    {
        return GetFromPool<T>(prototype.Object());
    }
    template <std::derived_from<Component> T>
    T& GetFromPool(const T& prototype, const Vector3& position, const Quaternion& rotation)
    {
        return GetFromPool<T>(prototype.Object(), position, rotation);
    }

    // True when the object is in its pool now. Other objects are left alone.
    virtual bool ReturnToPool(SceneObject* obj) = 0;
    bool ReturnToPool(Component* objComponent)
    {
        return ReturnToPool(objComponent ? &objComponent->Object() : nullptr);
    }

    // After some game time, unless it goes back before. False when the object is not in use.
    virtual bool ReturnToPoolWithDelay(SceneObject* obj, float timeDelay) = 0;
    bool ReturnToPoolWithDelay(Component* objComponent, float timeDelay)
    {
        return ReturnToPoolWithDelay(objComponent ? &objComponent->Object() : nullptr, timeDelay);
    }

    // For this use of the copy. The last one added is called first. False when the object is not in use.
    virtual bool AddBeforeReturnEvent(SceneObject* obj, const PoolEvent& poolEvent) = 0;

    // The template of a copy in use, else none.
    virtual const SceneObject* TemplateOf(const SceneObject* obj) const = 0;

private:
    template <class T>
    T& ComponentOf(SceneObject& copy)
    {
        if (T* component = copy.Get<T>())
            return *component;
        ReturnToPool(&copy);
        throw std::runtime_error(copy.PlaceName() + " has no " + std::string(TypeName<T>()));
    }
};
