#include "Bindero/Core/BeanRegistry.h"

#include "Bindero/Core/IBean.h"

void BeanRegistry::Add(Component& bean)
{
    beans.push_back(&bean);
    beansByType.clear();
}

void* BeanRegistry::Get(const TypeKey& type) const
{
    const std::span<void* const> found = GetAll(type);
    return found.empty() ? nullptr : found.front();
}

std::span<void* const> BeanRegistry::GetAll(const TypeKey& type) const
{
    const auto [place, isNew] = beansByType.try_emplace(&type);
    if (isNew)
        for (Component* bean : beans)
            if (void* asType = bean->Class().Cast(*bean, type))
                place->second.push_back(asType);
    return place->second;
}

std::vector<Component*> BeansBelow(const SceneObject& object, bool includeInactive)
{
    std::vector<Component*> result = object.GetAllInChildren<Component>(includeInactive);
    std::erase_if(result, [](Component* component) { return !component->Class().Cast(*component, KeyOf<IBean>()); });
    return result;
}
