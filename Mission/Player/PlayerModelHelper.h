#pragma once

#include "Common/Clothes/Wardrobe.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Common/ModelHelper.h"

// Stands on the root of every model of the player and knows where clothes go.
class PlayerModelHelper final : public ModelHelper
{
public:
    // None when the model has nothing for the slot.
    SceneObject* GetPlaceholder(ClothesSlot slot) { return wardrobe.GetPlaceholder(slot); }
    SkinnedMeshRenderer* GetRenderer(ClothesSlot slot) { return wardrobe.GetRenderer(slot); }
    Wardrobe& GetWardrobe() { return wardrobe; }

    // For flying head first; none on most models.
    Collider* GetHipsOrientedCollider() const { return hipsOrientedCollider.Get(); }

    void ToggleHatAccessory(bool status) { TogglePlaceholder(ClothesSlot::Hat, status); }
    void ToggleBackpackAcessory(bool status) { TogglePlaceholder(ClothesSlot::BackPack, status); }
    void ToggleSkateboardAcessory(bool status) { TogglePlaceholder(ClothesSlot::SkateBoardChest, status); }
    void ToggleActiveModel(bool status);

    void Describe(Fields& fields) override;

private:
    void TogglePlaceholder(ClothesSlot slot, bool status);

    Wardrobe wardrobe; // set by designers, as the next
    Ref<Collider> hipsOrientedCollider;
};
