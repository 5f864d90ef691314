/*
 * Starts a batch of beans in passes. Each bean is first sorted into those that are ready, those
 * that wait by an explicit list and those that wait by their injected fields. A pass calls the
 * ready ones, strikes their types from the waiting ones and moves those with nothing left to wait
 * for into the next pass. What still waits at the end is reported.
 */
#include "Bindero/Core/PostResolver.h"

#include "Bindero/Core/Inject.h"
#include "Engine/Log/Log.h"

#include <algorithm>

namespace
{
bool Is(Component& bean, const TypeKey& type)
{
    return bean.Class().Cast(bean, type);
}

bool IsAny(const std::vector<Component*>& beans, const TypeKey& type)
{
    return std::any_of(beans.begin(), beans.end(), [&](Component* bean) { return Is(*bean, type); });
}
}

PostResolver::PostResolver(const std::vector<Component*>& beans, const BeanRegistry* globalContext, bool isDebug)
    : beans(beans), globalContext(globalContext), isDebug(isDebug)
{
}

void PostResolver::PostResolve()
{
    for (Component* bean : beans)
        Classify(*bean);
    for (;;)
    {
        CallReady();
        if (ready.empty())
            break;
        // Must come before ready is cleared, since the types to strike are those of the beans just
        // called.
        Strike(explicitWaits);
        Strike(implicitWaits);
        ready.clear();
        // Explicit waits are moved first, so within a pass beans with a list start before the
        // others.
        MoveReady(explicitWaits, ready);
        MoveReady(implicitWaits, ready);
    }
    CheckAllStarted();
}

// Beans without PostResolved count as ready too, so that others waiting for their types are
// released. A list goes before injected fields, even when it is empty.
void PostResolver::Classify(Component& bean)
{
    if (!Is(bean, KeyOf<IPostResolved>()) || IsKnownGlobally(bean))
        ready.push_back(&bean);
    else if (const auto& types = bean.Class().PostResolveDependency())
        explicitWaits.push_back({&bean, OnlyThoseOfBatch(*types)});
    else if (bean.Class().AnnouncedMembers().empty())
        ready.push_back(&bean);
    else
    {
        std::vector<const TypeKey*> types;
        for (const InjectField* field : InjectFieldsOf(bean))
            if (!field->TakesAll())
                types.push_back(&field->Key());
        implicitWaits.push_back({&bean, OnlyThoseOfBatch(types)});
    }
}

// Such a bean takes over from a global one that was started long ago.
bool PostResolver::IsKnownGlobally(Component& bean) const
{
    if (!globalContext)
        return false;
    const std::vector<Component*>& known = globalContext->Beans();
    return std::any_of(known.begin(), known.end(), [&](Component* other) { return bean.Class().IsClassOf(*other); });
}

std::vector<const TypeKey*> PostResolver::OnlyThoseOfBatch(std::vector<const TypeKey*> types) const
{
    // A type that no bean of the batch has would never be struck, and its bean would wait forever.
    std::erase_if(types, [&](const TypeKey* type) { return !IsAny(beans, *type); });
    return types;
}

void PostResolver::CallReady()
{
    for (Component* bean : ready)
        if (void* postResolved = bean->Class().Cast(*bean, KeyOf<IPostResolved>()))
        {
            if (isDebug)
                Log::Info("Post-resolve {}", bean->ToText());
            static_cast<IPostResolved*>(postResolved)->PostResolved();
        }
}

void PostResolver::Strike(WaitingBeans& waiting) const
{
    for (Waiting& entry : waiting)
        std::erase_if(entry.types, [&](const TypeKey* type) { return IsAny(ready, *type); });
}

void PostResolver::MoveReady(WaitingBeans& from, std::vector<Component*>& to)
{
    // Keeps the order of the waiting beans, both in the list and among those moved.
    std::erase_if(from,
                  [&](const Waiting& entry)
                  {
                      if (entry.types.empty())
                          to.push_back(entry.bean);
                      return entry.types.empty();
                  });
}

void PostResolver::CheckAllStarted() const
{
    // Logged before the exception below, so that both kinds of ring are reported.
    for (const Waiting& entry : implicitWaits)
        Log::Warning("{} is never post-resolved: its injected beans wait for each other", entry.bean->ToText());
    if (explicitWaits.empty())
        return;
    std::string text = "Can not post resolve beans: [";
    for (const Waiting& entry : explicitWaits)
        text += entry.bean->ToText() + ", ";
    throw BinderoException(text + "].\nDependencies loop found.");
}
