#pragma once

#include "Common/Clothes/ClothesInfo.h"

#include <map>

class MeshRenderer;
class SkinnedMeshRenderer;

// What of a model wears the clothes of a slot. Either may be missing.
struct ClotheObjectsInfo
{
    ClothesSlot slot = ClothesSlot::Head;
    Ref<SceneObject> placeHolder; // carries accessories
    Ref<SkinnedMeshRenderer> renderer;

    void Describe(Fields& fields);
};

// Dresses a model of the player.
class Wardrobe
{
public:
    // Nothing but these, which are worn where nothing else is.
    void Undress(const std::vector<const ClothesInfo*>& defaultClothes, PersType character);

    // These over the default ones.
    void Dress(const std::vector<const ClothesInfo*>& defaultClothes, const std::vector<const ClothesInfo*>& clothes,
               PersType character);

    // The first slot of a garment shows it; the others are hidden by it.
    void PutOn(const ClothesInfo& garment, PersType character);

    // A copy of the accessory's model, in place of what its first slot carried or showed. None when there is nothing to
    // carry it.
    SceneObject* Attach(const ClothesInfo& accessory);

    // None when the model has nothing for the slot.
    SceneObject* GetPlaceholder(ClothesSlot slot);
    SkinnedMeshRenderer* GetRenderer(ClothesSlot slot);
    const std::vector<SceneObject*>& GetAllPlaceHolders();

    static void Clear(SceneObject& placeholder);

    std::vector<ClotheObjectsInfo> clotheObjectsInfo; // set by designers

private:
    void FindObjects();
    void Wear(const ClothesInfo& garment, PersType character);
    void HangBoardBehind(const MeshRenderer* rucksack); // none: on the bare back

    bool areObjectsKnown = false;
    std::map<ClothesSlot, SceneObject*> placeholdersDictionary;
    std::map<ClothesSlot, SkinnedMeshRenderer*> renderersDictionary;
    std::vector<SceneObject*> placeholders;
};
