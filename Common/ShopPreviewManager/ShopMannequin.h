#pragma once

#include "Common/Clothes/Wardrobe.h"
#include "Common/ShopPreviewManager/ShopPreviewAnimationInfo.h"
#include "Engine/Objects/Component.h"

#include <memory>
#include <vector>

class Animator;
class AnimatorController;
class AnimatorOverrideController;
class IDatabaseManager;
class IPoolManager;
class IPreferenceManager;
class PlayerModelHelper;
class ShopItemInfo;

// The dressed figure on the stage of the menu. A screen finds it in the model that it shows, calls Init when it gets
// the focus and DeInit when it loses it.
class ShopMannequin final : public Component
{
public:
    ShopMannequin();
    ~ShopMannequin() override;

    void Init(IPoolManager& pool, IDatabaseManager& database, IPreferenceManager& preferences);
    void DeInit();

    // Nothing but the default clothes, as this character wears them; None is the player's own.
    void RedressToDefault(PersType persType = PersType::None);

    // Clothes and accessories over the default ones.
    void SetClothes(const std::vector<const ClothesInfo*>& clothes);
    void PutCloth(const ClothesInfo& cloth);
    void PutAccessory(const ClothesInfo& accessory);
    void SetAccessories(const std::vector<const ClothesInfo*>& accessories);

    // Stands beside the figure until the next one; none takes it away.
    void PutItem(const ShopItemInfo* item);

    // In its hands; none empties them.
    void SetWeaponModel(const SceneObject* model);
    void TurnIkOff() { leftHandTarget = nullptr; }

    // A pose that still runs isn't begun again.
    void Animate(AnimationClip* clip, ShopPreviewAnimationType type);

    // The figure has slots of its own, and takes nothing over.
    void CloneFromPlayerModelHelper(const PlayerModelHelper&) {}

    void AnimatorIK(int layer) override;
    void Describe(Fields& fields) override;

private:
    void FindAnimator();
    PersType Character() const;
    void ReturnToPool(Ref<SceneObject>& model);
    void TakeLayer(const SceneObject& model) const;

    // Set by designers
    Ref<SceneObject> weaponPlaceholder;
    Ref<SceneObject> itemPlaceholder; // gives an item its place and its size
    Wardrobe wardrobe;

    IPoolManager* poolManager = nullptr;
    IPreferenceManager* preferenceManager = nullptr;
    std::vector<const ClothesInfo*> defaultClothes;

    Ref<Animator> animator;
    Ref<AnimatorController> originalAnimatorController;
    std::unique_ptr<AnimatorOverrideController> overrideController;
    Vector3 startLocalPosition;
    Quaternion startLocalRotation;
    int curPreviewAnimIndex = 0; // the slot of the next pose
    AnimationClip* curClip = nullptr;

    Ref<SceneObject> leftHandTarget;
    Ref<SceneObject> currentWeaponModel;
    Ref<SceneObject> currentItem;
};
