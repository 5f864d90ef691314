#include "Bindero/Core/BaseBinderoContext.h"

#include "Bindero/Core/Inject.h"
#include "Bindero/Core/PostResolver.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"

#include <algorithm>
#include <array>

void BaseBinderoContext::Describe(Fields& fields)
{
    fields("singletonBeanTemplates", singletonBeanTemplates)("singletonBeanPresetObjects", singletonBeanPresetObjects)(
        "isDebug", isDebug);
}

// Lookup

void* BaseBinderoContext::FindBean(const TypeKey& type, const SceneObject*)
{
    if (void* const* bean = singletonContext.TryGetValue(&type))
        return *bean;
    void* const* bean = globalContext ? globalContext->TryGetValue(&type) : nullptr;
    return bean ? *bean : nullptr;
}

void* BaseBinderoContext::GetBean(const TypeKey& type, const SceneObject* ownObject)
{
    if (void* bean = FindBean(type, ownObject))
        return bean;
    throw NoSuchBeanException("Couldn't resolve bean by type: " + std::string(type.Name()));
}

std::vector<void*> BaseBinderoContext::GetBeans(const TypeKey& type, const SceneObject*)
{
    std::vector<void*> result;
    for (const BeanRegistry* registry : {static_cast<const BeanRegistry*>(&singletonContext), globalContext})
        if (registry)
            for (void* bean : registry->ValuesByKey(&type))
                result.push_back(bean);
    return result;
}

// Start

void BaseBinderoContext::InitBeans()
{
    try
    {
        InitSingletons();
    }
    catch (...)
    {
        Object().GetScene()->HoldCallbacks(true);
        throw;
    }
}

void BaseBinderoContext::SetGlobalContext(const BeanRegistry& registry)
{
    if (globalContext && globalContext->Count() > 0)
        throw BinderoException("GlobalContext is already set");
    globalContext = &registry;
}

void BaseBinderoContext::InitSingletons()
{
    std::vector<SceneObject*> copies;
    for (const Ref<SceneObject>& source : singletonBeanTemplates)
        copies.push_back(&SceneObject::Copy(*source, Vector3::Zero, Quaternion::Identity, &Object()));

    AddToSingletonContext(*this);

    std::vector<SceneObject*> candidates;
    for (const auto& root : Object().GetScene()->Roots())
        if (root.get() != &Object())
            candidates.push_back(root.get());
    for (const Ref<SceneObject>& preset : singletonBeanPresetObjects)
    {
        std::erase(candidates, preset.Get());
        AddPreset(*preset);
    }
    for (SceneObject* copy : copies)
        AddPreset(*copy);
    ScanForSingletons(candidates);

    for (Component* bean : singletonBeans)
        InjectBeanFields(*bean);
    PostResolver(singletonBeans, globalContext, isDebug).PostResolve();
    for (SceneObject* root : beanRoots)
        root->SetActive(true);
}

void BaseBinderoContext::AddToSingletonContext(Component& bean)
{
    if (isDebug)
        Log::Info("Registered {}", bean.ToText());
    for (const TypeKey* type : TypeKey::All())
        if (void* asType = bean.Class().Cast(bean, *type))
            singletonContext.Add(type, asType);
    if (std::find(singletonBeans.begin(), singletonBeans.end(), &bean) == singletonBeans.end())
        singletonBeans.push_back(&bean);
}

void BaseBinderoContext::AddPreset(SceneObject& object)
{
    for (Component* component : object.GetAllInChildren<Component>(true))
        if (component->Class().Cast(*component, KeyOf<IBean>()))
            AddToSingletonContext(*component);
    beanRoots.push_back(&object);
}

void BaseBinderoContext::ScanForSingletons(const std::vector<SceneObject*>& candidates)
{
    for (SceneObject* root : candidates)
    {
        const auto& components = root->Components();
        if (std::none_of(components.begin(), components.end(), [](const auto& c) { return c->Class().IsSingleton(); }))
            continue;
        for (Component* component : root->GetAllInChildren<Component>())
            if (component->Class().Cast(*component, KeyOf<IBean>()) &&
                std::find(singletonBeans.begin(), singletonBeans.end(), component) == singletonBeans.end())
                AddToSingletonContext(*component);
        beanRoots.push_back(root);
    }
}

void BaseBinderoContext::InjectBeanFields(Component& bean)
{
    for (InjectField* field : InjectFieldsOf(bean))
        if (field->TakesAll())
            field->Set(GetBeans(field->Key(), nullptr));
        else
            field->Set(std::array{GetBean(field->Key(), nullptr)});
    if (isDebug && !bean.Class().AnnouncedMembers().empty())
        Log::Info("Injected {}", bean.ToText());
}
