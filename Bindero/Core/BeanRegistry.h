#pragma once

#include "Bindero/Core/MultiMap.h"
#include "Engine/Objects/SceneObject.h"

#include <vector>

// Beans by each type that they can be asked for; a bean is stored as a pointer to that type.
using BeanRegistry = MultiMap<const TypeKey*, void*>;

// Adds a bean under its class and all its base classes and interfaces.
void RegisterBean(BeanRegistry& registry, Component& bean);

// The beans of an object and all below it.
std::vector<Component*> BeansBelow(const SceneObject& object, bool includeInactive);
