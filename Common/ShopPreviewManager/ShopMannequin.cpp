#include "Common/ShopPreviewManager/ShopMannequin.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Picture/Renderer.h"
#include "Global/Preference/IPreferenceManager.h"

#include <stdexcept>
#include <utility>

static const ComponentClass<ShopMannequin> componentClass{"ShopMannequin"};

namespace
{
struct PreviewSlot
{
    std::string_view clip;
    int trigger;
};
const PreviewSlot PreviewSlots[] = {{"PreviewAnimation", AnimatorHash("Preview1")},
                                    {"PreviewAnimation2", AnimatorHash("Preview2")}};
const int AnimationTypeHash = AnimatorHash("AnimationType");
}

ShopMannequin::ShopMannequin() = default;
ShopMannequin::~ShopMannequin() = default;

void ShopMannequin::Describe(Fields& fields)
{
    fields("weaponPlaceholder", weaponPlaceholder)("itemPlaceholder", itemPlaceholder);
    fields("clotheObjectsInfo", wardrobe.clotheObjectsInfo);
}

void ShopMannequin::Init(IPoolManager& pool, IDatabaseManager& database, IPreferenceManager& preferences)
{
    poolManager = &pool;
    preferenceManager = &preferences;
    if (defaultClothes.empty())
        defaultClothes = database.GetAllInfoByShopCategory<ClothesInfo>(ShopCategory::DefaultCloth);
    FindAnimator();
    if (!animator)
        return;
    startLocalPosition = animator->Object().LocalPosition();
    startLocalRotation = animator->Object().LocalRotation();
    animator->SetRootMotion(false);
}

void ShopMannequin::FindAnimator()
{
    animator = Object().GetInChildren<Animator>(true);
    if (!animator || !animator->Controller())
        return;
    originalAnimatorController = animator->Controller();
    auto copy = std::make_unique<AnimatorOverrideController>(*originalAnimatorController);
    animator->SetController(copy.get());
    overrideController = std::move(copy);
    curClip = nullptr;
}

void ShopMannequin::DeInit()
{
    TurnIkOff();
    if (animator && overrideController)
    {
        animator->Object().SetLocalPose(startLocalPosition, startLocalRotation);
        animator->SetController(originalAnimatorController.Get());
    }
    overrideController = nullptr;
    if (!poolManager)
        return;
    RedressToDefault();
    ReturnToPool(currentItem);
}

PersType ShopMannequin::Character() const
{
    return static_cast<PersType>(preferenceManager->LoadValue("PersType", static_cast<int>(PersType::None)));
}

void ShopMannequin::RedressToDefault(PersType persType)
{
    SetWeaponModel(nullptr);
    wardrobe.Undress(defaultClothes, persType == PersType::None ? Character() : persType);
}

void ShopMannequin::SetClothes(const std::vector<const ClothesInfo*>& clothes)
{
    wardrobe.Dress(defaultClothes, clothes, Character());
    for (const SceneObject* placeholder : wardrobe.GetAllPlaceHolders())
        TakeLayer(*placeholder);
}

void ShopMannequin::PutCloth(const ClothesInfo& cloth)
{
    wardrobe.PutOn(cloth, Character());
}

void ShopMannequin::PutAccessory(const ClothesInfo& accessory)
{
    if (const SceneObject* model = wardrobe.Attach(accessory))
        TakeLayer(*model);
}

void ShopMannequin::SetAccessories(const std::vector<const ClothesInfo*>& accessories)
{
    for (SceneObject* placeholder : wardrobe.GetAllPlaceHolders())
        Wardrobe::Clear(*placeholder);
    for (const ClothesInfo* accessory : accessories)
        PutAccessory(*accessory);
}

void ShopMannequin::PutItem(const ShopItemInfo* item)
{
    ReturnToPool(currentItem);
    if (!item || !item->shopModel)
        return;
    currentItem = &poolManager->GetFromPool(*item->shopModel);
    currentItem->SetParent(itemPlaceholder.Get(), false);
    currentItem->SetLocalPose({}, {});
}

void ShopMannequin::SetWeaponModel(const SceneObject* model)
{
    TurnIkOff();
    ReturnToPool(currentWeaponModel);
    if (!model)
        return;
    if (!model->Get<WeaponModelHelper>())
        throw std::runtime_error("Add WeaponModelHelper on weapon " + model->Name());
    SceneObject& copy = poolManager->GetFromPool(*model);
    currentWeaponModel = &copy;
    TakeLayer(copy);
    copy.SetParent(weaponPlaceholder.Get());
    copy.SetLocalPose({}, {});
    leftHandTarget = copy.Get<WeaponModelHelper>()->ikLeftHandTarget;
}

void ShopMannequin::ReturnToPool(Ref<SceneObject>& model)
{
    if (model)
        poolManager->ReturnToPool(model.Get());
    model = nullptr;
}

void ShopMannequin::TakeLayer(const SceneObject& model) const
{
    for (Renderer* renderer : model.GetAllInChildren<Renderer>(true))
        renderer->Object().SetLayer(Object().Layer());
}

void ShopMannequin::Animate(AnimationClip* clip, ShopPreviewAnimationType type)
{
    if (!animator || !overrideController)
        FindAnimator();
    if (!overrideController)
        return;
    if (clip == curClip && !animator->CurrentState().IsName("Idle"))
        return;
    for (const PreviewSlot& slot : PreviewSlots)
        animator->ResetTrigger(slot.trigger);
    animator->SetInteger(AnimationTypeHash, clip ? static_cast<int>(type) : 0);
    if (!clip)
        return;
    const PreviewSlot& slot = PreviewSlots[std::exchange(curPreviewAnimIndex, 1 - curPreviewAnimIndex)];
    overrideController->SetClip(slot.clip, clip);
    animator->SetTrigger(slot.trigger);
    curClip = clip;
}

void ShopMannequin::AnimatorIK(int)
{
    if (!animator || !leftHandTarget)
        return;
    animator->SetIKPositionWeight(IKGoal::LeftHand, 1.0f);
    animator->SetIKRotationWeight(IKGoal::LeftHand, 1.0f);
    animator->SetIKPosition(IKGoal::LeftHand, leftHandTarget->Position());
    animator->SetIKRotation(IKGoal::LeftHand, leftHandTarget->Rotation());
}
