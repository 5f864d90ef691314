#include "Mission/Player/PlayerModelHelper.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Picture/SkinnedMeshRenderer.h"

#include <utility>

static const ComponentClass<PlayerModelHelper> componentClass{"PlayerModelHelper"};

namespace
{
template <class T>
T* FindIn(const std::map<ClothesSlot, T*>& objects, ClothesSlot slot)
{
    const auto found = objects.find(slot);
    return found == objects.end() ? nullptr : found->second;
}
}

void ClotheObjectsInfo::Describe(Fields& fields)
{
    fields("slot", slot)("placeHolder", placeHolder)("renderer", renderer);
}

void PlayerModelHelper::Describe(Fields& fields)
{
    ModelHelper::Describe(fields);
    fields("clotheObjectsInfo", clotheObjectsInfo)("hipsOrientedCollider", hipsOrientedCollider);
}

void PlayerModelHelper::InitClothesObjects()
{
    if (std::exchange(areClothesKnown, true))
        return;
    for (const ClotheObjectsInfo& info : clotheObjectsInfo)
    {
        if (info.placeHolder)
            placeholdersDictionary.emplace(info.slot, info.placeHolder.Get());
        if (info.renderer)
            renderersDictionary.emplace(info.slot, info.renderer.Get());
    }
    for (const auto& [slot, placeholder] : placeholdersDictionary)
        placeholders.push_back(placeholder);
}

SceneObject* PlayerModelHelper::GetPlaceholder(ClothesSlot slot)
{
    InitClothesObjects();
    return FindIn(placeholdersDictionary, slot);
}

SkinnedMeshRenderer* PlayerModelHelper::GetRenderer(ClothesSlot slot)
{
    InitClothesObjects();
    return FindIn(renderersDictionary, slot);
}

const std::vector<SceneObject*>& PlayerModelHelper::GetAllPlaceHolders()
{
    InitClothesObjects();
    return placeholders;
}

void PlayerModelHelper::UndressRenderers()
{
    InitClothesObjects();
    for (const auto& [slot, renderer] : renderersDictionary)
        renderer->Object().SetActive(false);
}

void PlayerModelHelper::ToggleActiveModel(bool status)
{
    if (Object().IsActiveInHierarchy() != status)
        Object().SetActive(status);
}

void PlayerModelHelper::TogglePlaceholder(ClothesSlot slot, bool status)
{
    if (SceneObject* placeholder = GetPlaceholder(slot))
        placeholder->SetActive(status);
}
