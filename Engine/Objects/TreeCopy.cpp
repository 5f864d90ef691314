#include "Engine/Objects/TreeCopy.h"

#include "Engine/Objects/Scene.h"
#include "Engine/Objects/SceneObject.h"

SceneObject& TreeCopy::Make(const SceneObject& source, SceneObject* parent, const Vector3* position,
                            const Quaternion* rotation)
{
    std::unique_ptr<SceneObject> copy = MakeDetached(source);
    SceneObject& result = *copy;
    result.name += "(Clone)";
    if (parent)
        parent->Attach(std::move(copy));
    else
        Scenes::Active().AddRoot(std::move(copy));
    if (position)
        result.SetPose(*position, *rotation);
    result.UpdateActivation();
    return result;
}

std::unique_ptr<SceneObject> TreeCopy::MakeDetached(const SceneObject& source)
{
    struct Twins
    {
        const SceneObject& source;
        ~Twins() { ForgetTwins(source); }
    } twins{source};
    std::unique_ptr<SceneObject> copy = MakeObjects(source);
    CopyFields(source);
    return copy;
}

std::unique_ptr<SceneObject> TreeCopy::MakeObjects(const SceneObject& source)
{
    std::unique_ptr<SceneObject> copy(new SceneObject(source.name));
    source.copy = copy.get();
    copy->tag = source.tag;
    copy->layer = source.layer;
    copy->active = source.active;
    copy->localPosition = source.localPosition;
    copy->localRotation = source.localRotation;
    copy->localScale = source.localScale;

    copy->components.reserve(source.components.size());
    for (const auto& component : source.components)
    {
        copy->components.push_back(component->Class().Create());
        Component& twin = *copy->components.back();
        twin.object = copy.get();
        twin.enabled = component->enabled;
        component->copy = &twin;
    }
    copy->children.reserve(source.children.size());
    for (const auto& child : source.children)
    {
        copy->children.push_back(MakeObjects(*child));
        copy->children.back()->parent = copy.get();
    }
    return copy;
}

void TreeCopy::CopyFields(const SceneObject& source)
{
    const auto& twins = static_cast<SceneObject&>(*source.copy).components;
    for (size_t i = 0; i < twins.size(); ++i)
        twins[i]->Class().CopyFields(*twins[i], *source.components[i]);
    for (const auto& child : source.children)
        CopyFields(*child);
}

void TreeCopy::ForgetTwins(const SceneObject& source)
{
    source.copy = nullptr;
    for (const auto& component : source.components)
        component->copy = nullptr;
    for (const auto& child : source.children)
        ForgetTwins(*child);
}
