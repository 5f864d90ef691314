#include "Bindero/Core/BeanRegistry.h"

#include "Bindero/Core/IBean.h"

void RegisterBean(BeanRegistry& registry, Component& bean)
{
    for (const TypeKey* type : TypeKey::All())
        if (void* asType = bean.Class().Cast(bean, *type))
            registry.Add(type, asType);
}

std::vector<Component*> BeansBelow(const SceneObject& object, bool includeInactive)
{
    std::vector<Component*> result = object.GetAllInChildren<Component>(includeInactive);
    std::erase_if(result, [](Component* component) { return !component->Class().Cast(*component, KeyOf<IBean>()); });
    return result;
}
