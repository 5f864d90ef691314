#pragma once

#include "Bindero/Core/BeanRegistry.h"
#include "Bindero/Core/IBean.h"
#include "Engine/Objects/Delegate.h"
#include "Engine/Objects/SceneObject.h"

#include <list>
#include <vector>

class BaseBinderoContext;

// Copies of one template. An empty pool doubles.
struct PoolConfig
{
    Ref<const SceneObject> source;
    int maximumCount = 100; // in use; then nothing is lent

    SceneObject* wrapper = nullptr;   // above the parked copies
    std::vector<SceneObject*> parked; // the last one is lent first
    int itemsInUse = 0;
};

// Where a copy goes. Its beans find those of its master; it is returned with it.
struct PrototypePlace
{
    Vector3 position;
    Quaternion rotation;
    SceneObject* parent = nullptr;
    const SceneObject* master = nullptr;
};

// Called with the returned copy and the bean that was named.
using ContextEvent = Delegate<SceneObject&, IBean&>;

// Lends pooled copies of templates whose components are beans: injected and post-resolved when a copy is taken, their
// fields emptied when it is returned. Belongs to a context.
class PrototypeBeans
{
public:
    explicit PrototypeBeans(BaseBinderoContext& context) : context(context) {}

    // Takes a copy of the first pool that has a T and returns its T. None when all copies are in use.
    template <class T>
    T* CreatePrototype(const PrototypePlace& place = {})
    {
        return CreatePrototype<T>(place, PoolOf(KeyOf<T>()));
    }

    // The same from a given pool.
    template <class T>
    T* CreatePrototype(const PrototypePlace& place, PoolConfig& pool)
    {
        return static_cast<T*>(Take(pool, KeyOf<T>(), place));
    }

    // The same for a given template. Makes its pool when there is none.
    template <class T>
    T* CreatePrototypeFromTemplate(const SceneObject& source, const PrototypePlace& place = {})
    {
        return CreatePrototype<T>(place, InitPoolingTemplate(source));
    }

    // The pool of a template. It is made with so many copies when there is none.
    PoolConfig& InitPoolingTemplate(const SceneObject& source, int initialCount = 2);

    // The copies attached to this one go first. False for an object that is not in use.
    bool ReturnBean(SceneObject* copy);

    // After some game time, unless it is returned before.
    bool ReturnBeanWithDelay(SceneObject* copy, float seconds);

    // For this use of the copy. The last one added is called first; what they throw is dropped.
    bool AddBeforeReturnEvent(SceneObject* copy, const ContextEvent& handler, IBean& bean);

    // Tells a bean when the object of another one is returned, or a given object.
    void MakeBeanKnowALoss(IKnowALoss& bean, IBean& losingBean);
    void MakeBeanKnowALoss(IKnowALoss& bean, const SceneObject* losingObject, IBean& losingBean);

    // None for an object that is not in use.
    const SceneObject* TemplateOf(const SceneObject* copy) const;
    SceneObject* GetOwnSceneObject(const IBean& bean) const;

    // All beans of a type that are found from the copies in use upwards, up to the object of the closest master. A bean
    // that is found from several copies is named as often.
    template <class T>
    std::vector<T*> FarBeans(const IBean* closestMaster = nullptr)
    {
        std::vector<T*> result;
        for (void* bean : FarBeans(KeyOf<T>(), closestMaster))
            result.push_back(static_cast<T*>(bean));
        return result;
    }

    // The first of them, or none.
    template <class T>
    T* FarBean(const IBean* closestMaster = nullptr)
    {
        const std::vector<T*> beans = FarBeans<T>(closestMaster);
        return beans.empty() ? nullptr : beans.front();
    }

    // The beans of a copy in use; fails for other objects.
    const BeanRegistry& LocalContext(const SceneObject& copy) const;
    const SceneObject* MasterOf(const SceneObject& copy) const;

    // The copies in use.
    std::vector<const SceneObject*> InUse() const;

private:
    struct ReturnEvent
    {
        ContextEvent handler;
        IBean* bean;
        const SceneObject* listener; // the own object of who listens, or none
    };

    struct Copy
    {
        SceneObject* object;
        PoolConfig* pool;
        const SceneObject* master;
        int use; // tells one use of an object from the next
        bool isReturning = false;
        BeanRegistry beans;
        std::vector<ReturnEvent> events;
    };

    PoolConfig& PoolOf(const TypeKey& type);
    void Grow(PoolConfig& pool, int count);
    void* Take(PoolConfig& pool, const TypeKey& type, const PrototypePlace& place);
    void ReturnSlaves(const SceneObject& master);
    void InvokeEvents(Copy& copy);
    void AddEvent(Copy& copy, const ReturnEvent& event);
    std::vector<void*> FarBeans(const TypeKey& type, const IBean* closestMaster);
    Copy* Find(const SceneObject* object);
    const Copy* Find(const SceneObject* object) const { return const_cast<PrototypeBeans*>(this)->Find(object); }

    BaseBinderoContext& context;
    std::list<PoolConfig> pools;
    std::list<Copy> copies; // in use, in the order in which they were taken
    int lastUse = 0;
};
