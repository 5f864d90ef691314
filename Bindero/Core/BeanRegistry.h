#pragma once

#include "Engine/Objects/SceneObject.h"

#include <span>
#include <unordered_map>
#include <vector>

// Beans that can be asked for by their class and by every base class and interface. Each type is looked up once, when
// it is asked for the first time: most types are never asked for.
class BeanRegistry
{
public:
    // A bean that is added twice is found twice.
    void Add(Component& bean);
    const std::vector<Component*>& Beans() const { return beans; }

    // The bean that was added first, as a pointer to that type; or none.
    void* Get(const TypeKey& type) const;

    // All of them, in the order in which they were added. Valid until the next one is added.
    std::span<void* const> GetAll(const TypeKey& type) const;

private:
    std::vector<Component*> beans;
    mutable std::unordered_map<const TypeKey*, std::vector<void*>> beansByType;
};

// The beans of an object and all below it.
std::vector<Component*> BeansBelow(const SceneObject& object, bool includeInactive);
