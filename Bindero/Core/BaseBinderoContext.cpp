#include "Bindero/Core/BaseBinderoContext.h"

#include "Bindero/Core/Inject.h"
#include "Bindero/Core/Mocks.h"
#include "Bindero/Core/PostResolver.h"
#include "Engine/Device/Application.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

void BaseBinderoContext::Describe(Fields& fields)
{
    fields("singletonBeanTemplates", singletonBeanTemplates);
    fields("singletonBeanPresetObjects", singletonBeanPresetObjects);
    fields("prototypeBeanTemplates", prototypeBeanTemplates);
    fields("isTestContext", isTestContext);
    fields("isDebug", isDebug);
}

// Lookup

void* BaseBinderoContext::FindBean(const TypeKey& type, const SceneObject* ownObject)
{
    for (const SceneObject* object = ownObject; object; object = prototypes.MasterOf(*object))
        if (void* bean = prototypes.LocalContext(*object).Get(type))
            return bean;
    if (void* bean = singletonContext.Get(type))
        return bean;
    if (void* bean = globalContext ? globalContext->Get(type) : nullptr)
        return bean;
    return isTestContext ? Mocks::GetMock(type) : nullptr;
}

void* BaseBinderoContext::GetBean(const TypeKey& type, const SceneObject* ownObject)
{
    if (void* bean = FindBean(type, ownObject))
        return bean;
    throw NoSuchBeanException("Couldn't resolve bean by type: " + std::string(type.Name()));
}

std::vector<void*> BaseBinderoContext::GetBeans(const TypeKey& type, const SceneObject* ownObject)
{
    std::vector<void*> result;
    const auto append = [&](std::span<void* const> beans) { result.insert(result.end(), beans.begin(), beans.end()); };
    for (const SceneObject* object = ownObject; object; object = prototypes.MasterOf(*object))
        append(prototypes.LocalContext(*object).GetAll(type));
    append(singletonContext.GetAll(type));
    if (globalContext)
        append(globalContext->GetAll(type));
    if (Application::IsDevelopmentBuild())
        append(Mocks::GetMocksByKey(type));
    return result;
}

// Start

void BaseBinderoContext::InitBeans()
{
    try
    {
        for (const Ref<SceneObject>& source : prototypeBeanTemplates)
            prototypes.InitPoolingTemplate(*source);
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
    if (globalContext && !globalContext->Beans().empty())
        throw BinderoException("GlobalContext is already set");
    globalContext = &registry;
}

void BaseBinderoContext::InitSingletons()
{
    // Copies sleep until their beans are started.
    SceneObject& sleeping = SceneObject::Create("Templates", &Object());
    sleeping.SetActive(false);
    std::vector<SceneObject*> copies;
    for (const Ref<SceneObject>& source : singletonBeanTemplates)
        copies.push_back(&SceneObject::Copy(*source, Vector3::Zero, Quaternion::Identity, &sleeping));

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
        InjectBeanFields(*bean, nullptr);
    PostResolver(singletonBeans, globalContext, isDebug).PostResolve();
    for (SceneObject* copy : copies)
        copy->SetParent(&Object());
    sleeping.DestroyNow();
    for (SceneObject* root : beanRoots)
        root->SetActive(true);
}

void BaseBinderoContext::AddToSingletonContext(Component& bean)
{
    if (isDebug)
        Log::Info("Registered {}", bean.ToText());
    singletonContext.Add(bean);
    if (std::find(singletonBeans.begin(), singletonBeans.end(), &bean) == singletonBeans.end())
        singletonBeans.push_back(&bean);
}

void BaseBinderoContext::AddPreset(SceneObject& object)
{
    for (Component* bean : BeansBelow(object, true))
        AddToSingletonContext(*bean);
    beanRoots.push_back(&object);
}

void BaseBinderoContext::ScanForSingletons(const std::vector<SceneObject*>& candidates)
{
    for (SceneObject* root : candidates)
    {
        const auto& components = root->Components();
        if (std::none_of(components.begin(), components.end(), [](const auto& c) { return c->Class().IsSingleton(); }))
            continue;
        for (Component* bean : BeansBelow(*root, false))
            if (std::find(singletonBeans.begin(), singletonBeans.end(), bean) == singletonBeans.end())
                AddToSingletonContext(*bean);
        beanRoots.push_back(root);
    }
}

void BaseBinderoContext::InjectBeanFields(Component& bean, const SceneObject* ownObject)
{
    for (InjectField* field : InjectFieldsOf(bean))
        if (field->TakesAll())
            field->Set(GetBeans(field->Key(), ownObject));
        else if (void* found = FindBean(field->Key(), ownObject))
            field->Set(std::array{found});
        else
            throw NoSuchBeanException(
                fmt::format("Couldn't resolve bean by type: {}, which {} needs", field->Key().Name(), bean.ToText()));
    if (isDebug && !bean.Class().AnnouncedMembers().empty())
        Log::Info("Injected {}", bean.ToText());
}

// Diagnosis

namespace
{
std::string Describe(const std::string& name, const SceneObject& object)
{
    return fmt::format("{} (id = {}),", name, object.InstanceId());
}

std::string Describe(const BeanRegistry& registry, const std::string& indent)
{
    std::string text;
    for (const TypeKey* type : TypeKey::All())
    {
        if (!registry.Get(*type))
            continue;
        text += fmt::format("{}{}: \n", indent, type->Name());
        for (Component* bean : registry.Beans())
            if (bean->Class().Cast(*bean, *type))
                text += indent + " \t" + Describe(bean->ToText(), bean->Object()) + "\n";
    }
    return text;
}

std::string DebugDependencyTree(const PrototypeBeans& prototypes, const SceneObject& master, int depth)
{
    std::string text = std::string(depth, '\t') + Describe(master.Name(), master) + "\n";
    for (const SceneObject* copy : prototypes.InUse())
        if (prototypes.MasterOf(*copy) == &master)
            text += DebugDependencyTree(prototypes, *copy, depth + 1);
    return text;
}
}

std::string BaseBinderoContext::DebugContext() const
{
    std::string text = "Singltones: \n" + ::Describe(singletonContext, "\t") + "Prototypes: \n";
    for (const SceneObject* copy : prototypes.InUse())
        text += "\t" + ::Describe(copy->Name(), *copy) + ": \n" + ::Describe(prototypes.LocalContext(*copy), "\t \t");
    text += "Context tree: \n";
    for (const SceneObject* copy : prototypes.InUse())
        if (!prototypes.TemplateOf(prototypes.MasterOf(*copy)))
            text += DebugDependencyTree(prototypes, *copy, 1);
    return text;
}
