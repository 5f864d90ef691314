#include "Common/Clothes/Wardrobe.h"

#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/SkinnedMeshRenderer.h"

#include <utility>

namespace
{
constexpr float BoardGap = 0.03f; // metres between the back, or what is on it, and the middle of the skateboard

template <class T>
T* FindInWardrobe(const std::map<ClothesSlot, T*>& objects, ClothesSlot slot)
{
    const auto found = objects.find(slot);
    return found == objects.end() ? nullptr : found->second;
}
}

void ClotheObjectsInfo::Describe(Fields& fields)
{
    fields("slot", slot)("placeHolder", placeHolder)("renderer", renderer);
}

void Wardrobe::FindObjects()
{
    if (std::exchange(areObjectsKnown, true))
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

SceneObject* Wardrobe::GetPlaceholder(ClothesSlot slot)
{
    FindObjects();
    return FindInWardrobe(placeholdersDictionary, slot);
}

SkinnedMeshRenderer* Wardrobe::GetRenderer(ClothesSlot slot)
{
    FindObjects();
    return FindInWardrobe(renderersDictionary, slot);
}

const std::vector<SceneObject*>& Wardrobe::GetAllPlaceHolders()
{
    FindObjects();
    return placeholders;
}

void Wardrobe::Clear(SceneObject& placeholder)
{
    for (const auto& child : placeholder.Children())
        child->Destroy();
}

void Wardrobe::Undress(const std::vector<const ClothesInfo*>& defaultClothes, PersType character)
{
    FindObjects();
    for (const auto& [slot, renderer] : renderersDictionary)
        renderer->Object().SetActive(false);
    for (const ClothesInfo* garment : defaultClothes)
        Wear(*garment, character);
    for (SceneObject* placeholder : placeholders)
        Clear(*placeholder);
    HangBoardBehind(nullptr);
}

void Wardrobe::Dress(const std::vector<const ClothesInfo*>& defaultClothes,
                     const std::vector<const ClothesInfo*>& clothes, PersType character)
{
    Undress(defaultClothes, character);
    for (const ClothesInfo* garment : clothes)
        if (garment->clothesType == ClothesType::Accessory)
            Attach(*garment);
        else
            PutOn(*garment, character);
}

void Wardrobe::PutOn(const ClothesInfo& garment, PersType character)
{
    if (garment.occupiedSlots.empty())
        return;
    const ClothesSlot slot = garment.occupiedSlots.front();
    if (SceneObject* placeholder = GetPlaceholder(slot); placeholder && GetRenderer(slot))
        Clear(*placeholder);
    Wear(garment, character);
}

void Wardrobe::Wear(const ClothesInfo& garment, PersType character)
{
    for (const ClothesSlot slot : garment.occupiedSlots)
    {
        SkinnedMeshRenderer* renderer = GetRenderer(slot);
        if (!renderer)
            continue;
        const bool isShown = slot == garment.occupiedSlots.front();
        renderer->Object().SetActive(isShown);
        const SceneObject* model = isShown ? garment.GetCustomRiggedModel(character) : nullptr;
        if (const auto* source = model ? model->GetInChildren<SkinnedMeshRenderer>(true) : nullptr)
        {
            renderer->SetSharedMesh(source->SharedMesh());
            renderer->SetSharedMaterials(source->SharedMaterials());
        }
    }
}

SceneObject* Wardrobe::Attach(const ClothesInfo& accessory)
{
    if (accessory.occupiedSlots.empty())
        return nullptr;
    const ClothesSlot slot = accessory.occupiedSlots.front();
    SceneObject* placeholder = GetPlaceholder(slot);
    if (!placeholder)
        return nullptr;
    Clear(*placeholder);
    if (SkinnedMeshRenderer* renderer = GetRenderer(slot))
        renderer->Object().SetActive(false);
    const SceneObject* model = accessory.riggedModelTemplate.Get();
    if (!model)
        return nullptr;
    SceneObject& copy = SceneObject::Copy(*model, placeholder);
    copy.SetLocalPose({}, {});
    copy.SetLocalScale(Vector3::One);
    if (slot == ClothesSlot::BackPack)
        HangBoardBehind(copy.Get<MeshRenderer>());
    return &copy;
}

void Wardrobe::HangBoardBehind(const MeshRenderer* rucksack)
{
    const SceneObject* place = GetPlaceholder(ClothesSlot::BackPack);
    SceneObject* board = GetPlaceholder(ClothesSlot::SkateBoardChest);
    if (!place || !board)
        return;
    const float rear = rucksack ? rucksack->SharedMesh()->GetBounds().Low().z : 0.0f;
    board->SetLocalPosition(place->LocalPosition() + Vector3::Forward * (rear - BoardGap));
}
