#pragma once

#include "Bindero/Core/BaseBinderoContext.h"

#include <vector>

// Calls PostResolved on a batch of beans, in passes: each bean after those that it depends on. These are the types in
// its PostResolveDependency or, when its class has none, those of its injected fields.
class PostResolver
{
public:
    PostResolver(const std::vector<Component*>& beans, const BeanRegistry* globalContext, bool isDebug);

    // Fails with a BinderoException when beans with a PostResolveDependency wait for each other. Others that do so are
    // never started.
    void PostResolve();

private:
    struct Waiting
    {
        Component* bean;
        std::vector<const TypeKey*> types; // not started yet
    };
    using WaitingBeans = std::vector<Waiting>;

    void Classify(Component& bean);
    bool IsKnownGlobally(Component& bean) const;
    std::vector<const TypeKey*> OnlyThoseOfBatch(std::vector<const TypeKey*> types) const;
    void CallReady();
    void Strike(WaitingBeans& waiting) const;
    static void MoveReady(WaitingBeans& from, std::vector<Component*>& to);
    void CheckAllStarted() const;

    const std::vector<Component*>& beans;
    const BeanRegistry* globalContext;
    bool isDebug;
    std::vector<Component*> ready;
    WaitingBeans explicitWaits;
    WaitingBeans implicitWaits;
};
