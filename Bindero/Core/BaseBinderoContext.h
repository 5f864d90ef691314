#pragma once

#include "Bindero/Core/BinderoContext.h"
#include "Bindero/Core/MultiMap.h"

#include <vector>

// Beans by each type that they can be asked for; a bean is stored as a pointer to that type.
using BeanRegistry = MultiMap<const TypeKey*, void*>;

// Collects the beans of its scene, injects their fields and starts them. Put it first in its scene, so that the
// callbacks of all other objects find their beans injected.
class BaseBinderoContext : public Component, public BinderoContext
{
public:
    void Describe(Fields& fields) override;

    using BinderoContext::FindBean;
    using BinderoContext::GetBean;
    using BinderoContext::GetBeans;
    void* GetBean(const TypeKey& type, const SceneObject* ownObject) override;
    void* FindBean(const TypeKey& type, const SceneObject* ownObject) override;
    std::vector<void*> GetBeans(const TypeKey& type, const SceneObject* ownObject) override;

    const BeanRegistry& SingletonContext() const { return singletonContext; }

protected:
    // Registers, injects and starts all beans. After a failure the callbacks of the scene stay held, since its beans
    // miss what they need.
    void InitBeans();

    // Where beans are looked for that this context doesn't have.
    void SetGlobalContext(const BeanRegistry& registry);

    // The roots that hold beans: template copies, presets and scanned roots.
    const std::vector<SceneObject*>& BeanRoots() const { return beanRoots; }

private:
    void InitSingletons();
    void AddToSingletonContext(Component& bean);
    void AddPreset(SceneObject& object);
    void ScanForSingletons(const std::vector<SceneObject*>& candidates);
    void InjectBeanFields(Component& bean);

    // Set by designers
    std::vector<Ref<SceneObject>> singletonBeanTemplates;
    std::vector<Ref<SceneObject>> singletonBeanPresetObjects;
    bool isDebug = false; // logs the start

    BeanRegistry singletonContext;
    std::vector<Component*> singletonBeans; // each once
    const BeanRegistry* globalContext = nullptr;
    std::vector<SceneObject*> beanRoots;
};
