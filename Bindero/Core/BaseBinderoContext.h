#pragma once

#include "Bindero/Core/BinderoContext.h"
#include "Bindero/Core/PrototypeBeans.h"

#include <string>
#include <vector>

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

    SceneObject* GetOwnSceneObject(const IBean& bean) const override { return prototypes.GetOwnSceneObject(bean); }
    PrototypeBeans& Prototypes() override { return prototypes; }
    bool IsTest() const override { return isTestContext; }

    const BeanRegistry& SingletonContext() const { return singletonContext; }

    // Reads the registries as they stand.
    void InjectBeanFields(Component& bean, const SceneObject* ownObject);

    // All beans by type, and the prototype objects with their masters.
    std::string DebugContext() const;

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

    // Set by designers
    std::vector<Ref<SceneObject>> singletonBeanTemplates;
    std::vector<Ref<SceneObject>> singletonBeanPresetObjects;
    std::vector<Ref<SceneObject>> prototypeBeanTemplates;
    bool isTestContext = false;
    bool isDebug = false; // logs the start

    BeanRegistry singletonContext;
    std::vector<Component*> singletonBeans; // each once
    const BeanRegistry* globalContext = nullptr;
    PrototypeBeans prototypes{*this};
    std::vector<SceneObject*> beanRoots;
};
