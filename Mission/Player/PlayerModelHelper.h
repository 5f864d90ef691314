#pragma once

#include "Common/Clothes/ClothesSlot.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Common/ModelHelper.h"

#include <map>

class SkinnedMeshRenderer;

// What of a model wears the clothes of a slot. Either may be missing.
struct ClotheObjectsInfo
{
    ClothesSlot slot = ClothesSlot::Head;
    Ref<SceneObject> placeHolder; // carries accessories
    Ref<SkinnedMeshRenderer> renderer;

    void Describe(Fields& fields);
};

// Stands on the root of every model of the player and knows where clothes go.
class PlayerModelHelper final : public ModelHelper
{
public:
    // None when the model has nothing for the slot.
    SceneObject* GetPlaceholder(ClothesSlot slot);
    SkinnedMeshRenderer* GetRenderer(ClothesSlot slot);
    const std::vector<SceneObject*>& GetAllPlaceHolders();

    void UndressRenderers();

    // For flying head first; none on most models.
    Collider* GetHipsOrientedCollider() const { return hipsOrientedCollider.Get(); }

    void ToggleHatAccessory(bool status) { TogglePlaceholder(ClothesSlot::Hat, status); }
    void ToggleBackpackAcessory(bool status) { TogglePlaceholder(ClothesSlot::BackPack, status); }
    void ToggleSkateboardAcessory(bool status) { TogglePlaceholder(ClothesSlot::SkateBoardChest, status); }
    void ToggleActiveModel(bool status);

    void Describe(Fields& fields) override;

private:
    void InitClothesObjects();
    void TogglePlaceholder(ClothesSlot slot, bool status);

    std::vector<ClotheObjectsInfo> clotheObjectsInfo; // set by designers, as the next
    Ref<Collider> hipsOrientedCollider;

    bool areClothesKnown = false;
    std::map<ClothesSlot, SceneObject*> placeholdersDictionary;
    std::map<ClothesSlot, SkinnedMeshRenderer*> renderersDictionary;
    std::vector<SceneObject*> placeholders;
};
