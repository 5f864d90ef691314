/*
 * Lends pooled copies of template objects and takes them back. Taking a copy unparks it, registers
 * its beans in a registry of its own, injects and starts them, and only then activates the object.
 * Returning runs the other way: its beans are told, its slaves go back, listeners are called, and
 * the object is switched off, emptied and parked. The record of a copy exists just while it is in
 * use, so finding it is the test for that everywhere, and the masters in these records form the
 * chain that lookups climb.
 */
#include "Bindero/Core/PrototypeBeans.h"

#include "Bindero/Core/BaseBinderoContext.h"
#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Routine.h"

#include <algorithm>

PrototypeBeans::Copy* PrototypeBeans::Find(const SceneObject* object)
{
    const auto copy =
        std::find_if(copies.begin(), copies.end(), [=](const Copy& copy) { return copy.object == object; });
    return object && copy != copies.end() ? &*copy : nullptr;
}

// Pools

PoolConfig& PrototypeBeans::InitPoolingTemplate(const SceneObject& source, int initialCount)
{
    // One pool per template: asking again gives the existing pool and ignores the count.
    for (PoolConfig& pool : pools)
        if (pool.source == &source)
            return pool;
    // Copies carry this mark in their names, so a copy can't become a template itself.
    if (source.Name().find("(Clone)") != std::string::npos)
        throw BinderoException("Only objects based on a template are allowed, not " + source.Name());

    PoolConfig& pool = pools.emplace_back();
    pool.source = &source;
    pool.wrapper = &SceneObject::Create(source.Name() + "_Pool", &context.Object());
    pool.wrapper->SetActive(false); // so that nothing of a copy starts before it is taken
    Grow(pool, initialCount);
    return pool;
}

// Looks into the templates, not the copies, so it also answers when no copy has been made. Pools
// whose template is gone are passed over.
PoolConfig& PrototypeBeans::PoolOf(const TypeKey& type)
{
    for (PoolConfig& pool : pools)
        if (pool.source)
            for (Component* bean : BeansBelow(*pool.source, true))
                if (bean->Class().Cast(*bean, type))
                    return pool;
    throw NoSuchBeanException("No template can be allocated for bean type " + std::string(type.Name()));
}

void PrototypeBeans::Grow(PoolConfig& pool, int count)
{
    for (int i = 0; i < count; ++i)
    {
        SceneObject& copy = SceneObject::Copy(*pool.source, Vector3::Zero, Quaternion::Identity, pool.wrapper);
        // The wrapper's inactivity ends when the copy gets a new parent; its own flag keeps it
        // asleep until Take has injected it.
        copy.SetActive(false);
        pool.parked.push_back(&copy);
    }
}

// Taking

void* PrototypeBeans::Take(PoolConfig& pool, const TypeKey& type, const PrototypePlace& place)
{
    // Doubles the pool within its maximum. With 4 in use and a maximum of 6, it adds min(4, 2) = 2
    // copies; with 6 in use it adds none, and the caller gets null.
    if (pool.parked.empty())
        Grow(pool, std::min(std::max(pool.itemsInUse, 1), pool.maximumCount - pool.itemsInUse));
    if (pool.parked.empty())
        return nullptr;

    SceneObject& object = *pool.parked.back();
    pool.parked.pop_back();
    ++pool.itemsInUse;
    object.SetParent(place.parent);
    object.SetPose(place.position, place.rotation);

    // The use number tells this loan from later ones of the same object.
    Copy& copy = copies.emplace_back(Copy{&object, &pool, place.master, ++lastUse, {}, {}});
    // All beans are registered before the first is injected, so that beans of one copy can find
    // each other in any order.
    const std::vector<Component*> beans = BeansBelow(object, true);
    for (Component* bean : beans)
        copy.beans.Add(*bean);
    const auto found = copy.beans.GetAll(type);
    void* result = found.empty() ? nullptr : found.back();

    for (Component* bean : beans)
        context.InjectBeanFields(*bean, &object);
    // A second loop, because a bean may call its neighbours here and they must have their fields
    // by then.
    for (Component* bean : beans)
        if (void* postResolved = bean->Class().Cast(*bean, KeyOf<IPostResolved>()))
            static_cast<IPostResolved*>(postResolved)->PostResolved();
    // Comes last, so that the object wakes up with its beans injected and started.
    object.SetActive(true);
    return result;
}

// Returning

bool PrototypeBeans::ReturnBean(SceneObject* object)
{
    Copy* copy = Find(object);
    // Gives false for an object that is not in use, but true for one already on its way back. This
    // stops the recursion when a bean or listener returns the same object again.
    if (!copy || copy->isReturning)
        return copy;
    copy->isReturning = true;

    const std::vector<Component*> beans = BeansBelow(*object, true);
    for (Component* bean : beans)
        if (void* preReturned = bean->Class().Cast(*bean, KeyOf<IPreReturned>()))
            static_cast<IPreReturned*>(preReturned)->PreReturned();
    // Slaves and listeners come while the copy is still active and injected, so they can still use
    // its beans.
    ReturnSlaves(*object);
    InvokeEvents(*copy);

    object->SetActive(false);
    // A parked copy must not hold on to beans that may be gone before it is taken again.
    for (Component* bean : beans)
        for (InjectField* field : InjectFieldsOf(*bean))
            field->Set({});
    object->SetParent(copy->pool->wrapper);
    object->SetLocalPosition(Vector3::Zero);
    copy->pool->parked.push_back(object);
    --copy->pool->itemsInUse;
    // The record goes last; until here the copy counts as in use.
    copies.remove_if([=](const Copy& other) { return &other == copy; });
    return true;
}

void PrototypeBeans::ReturnSlaves(const SceneObject& master)
{
    // Collected first, since each return removes a record from the list. Slaves of slaves follow
    // by recursion.
    std::vector<SceneObject*> slaves;
    for (const Copy& copy : copies)
        if (copy.master == &master)
            slaves.push_back(copy.object);
    for (SceneObject* slave : slaves)
        ReturnBean(slave);
}

bool PrototypeBeans::ReturnBeanWithDelay(SceneObject* object, float seconds)
{
    const Copy* copy = Find(object);
    if (!copy)
        return false;
    // Everything is passed as a parameter, because the coroutine keeps its parameters, while
    // captures would die with the lambda.
    const auto returnLater = [](PrototypeBeans& self, SceneObject* object, int use, float seconds) -> Routine
    {
        co_await Wait::Seconds(seconds);
        const Copy* copy = self.Find(object);
        // The object may have been returned and lent again during the wait. If it was use 7 and is
        // now use 8, the new borrower keeps it.
        if (copy && copy->use == use)
            self.ReturnBean(object);
    };
    context.StartRoutine(returnLater(*this, object, copy->use, seconds));
    return true;
}

// Return events

bool PrototypeBeans::AddBeforeReturnEvent(SceneObject* object, const ContextEvent& handler, IBean& bean)
{
    Copy* copy = Find(object);
    if (copy)
        AddEvent(*copy, {handler, &bean, nullptr});
    return copy;
}

void PrototypeBeans::MakeBeanKnowALoss(IKnowALoss& bean, IBean& losingBean)
{
    MakeBeanKnowALoss(bean, GetOwnSceneObject(losingBean), losingBean);
}

void PrototypeBeans::MakeBeanKnowALoss(IKnowALoss& bean, const SceneObject* losingObject, IBean& losingBean)
{
    // The bean's own object becomes the listener. It is null for a bean outside all copies, which
    // is then called without a further check. If the losing object is not in use, nothing is
    // added.
    if (Copy* copy = Find(losingObject))
        AddEvent(*copy, {{&bean, &IKnowALoss::KnowALoss}, &losingBean, GetOwnSceneObject(bean)});
}

void PrototypeBeans::AddEvent(Copy& copy, const ReturnEvent& event)
{
    // The same handler for the same bean is kept once, however often it is added.
    const auto isSame = [&](const ReturnEvent& other)
    { return other.handler == event.handler && other.bean == event.bean; };
    if (std::none_of(copy.events.begin(), copy.events.end(), isSame))
        copy.events.push_back(event);
}

void PrototypeBeans::InvokeEvents(Copy& copy)
{
    while (!copy.events.empty())
    {
        // Copied and removed before the call, since a handler may add events to this list. The
        // newest goes first, and added ones are still called.
        const ReturnEvent event = copy.events.back();
        copy.events.pop_back();
        // A listener whose own object has gone back already is not called.
        if (event.listener && !Find(event.listener))
            continue;
        Guarded("a listener of returned objects", [&] { event.handler(*copy.object, *event.bean); });
    }
}

// Lookup

const SceneObject* PrototypeBeans::TemplateOf(const SceneObject* object) const
{
    const Copy* copy = Find(object);
    return copy ? copy->pool->source.Get() : nullptr;
}

SceneObject* PrototypeBeans::GetOwnSceneObject(const IBean& bean) const
{
    // The search climbs from the bean's object to the nearest one in use, so beans on children
    // belong to their copy. A bean that is no component has no object.
    const auto* component = dynamic_cast<const Component*>(&bean);
    for (SceneObject* object = component ? &component->Object() : nullptr; object; object = object->Parent())
        if (Find(object))
            return object;
    return nullptr;
}

std::vector<const SceneObject*> PrototypeBeans::InUse() const
{
    std::vector<const SceneObject*> result;
    for (const Copy& copy : copies)
        result.push_back(copy.object);
    return result;
}

const BeanRegistry& PrototypeBeans::LocalContext(const SceneObject& object) const
{
    // Only copies in use have a registry, so a parked object fails here.
    if (const Copy* copy = Find(&object))
        return copy->beans;
    throw BinderoException("There is no context for scene object " + object.Name());
}

const SceneObject* PrototypeBeans::MasterOf(const SceneObject& object) const
{
    const Copy* copy = Find(&object);
    return copy ? copy->master : nullptr;
}

std::vector<void*> PrototypeBeans::FarBeans(const TypeKey& type, const IBean* closestMaster)
{
    // Called for its exception alone: a type that no template has is refused.
    PoolOf(type);
    const SceneObject* last = closestMaster ? GetOwnSceneObject(*closestMaster) : nullptr;
    std::vector<void*> result;
    for (const Copy& copy : copies)
    {
        const SceneObject* object = copy.object;
        // Climbs from each copy through its masters; a null object stands for the context. For a
        // copy S with master M this visits S, M and the context, or just S and M when M is the
        // closest master.
        for (;; object = MasterOf(*object))
        {
            const BeanRegistry& registry = object ? LocalContext(*object) : context.SingletonContext();
            const auto found = registry.GetAll(type);
            result.insert(result.end(), found.begin(), found.end());
            if (!object || object == last)
                break;
        }
    }
    return result;
}
