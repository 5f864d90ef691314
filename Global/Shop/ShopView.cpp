#include "Global/Shop/ShopView.h"

#include "Common/Ability/AbilityInfo.h"
#include "Common/VehicleColors/VehicleColorsInfo.h"
#include "Engine/Picture/Renderer.h"
#include "Engine/Time/Time.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Shaders/DravonShaderHelper.h"

#include <algorithm>
#include <utility>

static const ComponentClass<ItemTypeButton> typeButtonClass{"ItemTypeButton"};
static const ComponentClass<ShopView> componentClass{"ShopView"};

void ShopView::AbilityEquipButton::Describe(Fields& fields)
{
    fields("button", button)("abilityIcon", abilityIcon)("slotIndex", slotIndex)("forActiveAbility", forActiveAbility);
}

void ShopView::Describe(Fields& fields)
{
    fields("itemInfoPanel", itemInfoPanel)("itemScroll", itemScroll)("categoryScroll", categoryScroll);
    fields("itemViewButtonPrefab", itemViewButtonPrefab)("playerMannequin", playerMannequin);
    fields("playerviewRect", playerviewRect)("equipAbilitiesPanel", equipAbilitiesPanel);
    fields("equipAbilitiesButtons", equipAbilitiesButtons);

    fields.Operation("BuyItem", &ShopView::Do<&IShopUIController::OnBuyItem>);
    fields.Operation("BuyMaxCount", &ShopView::Do<&IShopUIController::OnBuyMaxCount>);
    fields.Operation("BuyAmmo", &ShopView::Do<&IShopUIController::OnBuyAmmoForItem, false>);
    fields.Operation("BuyMaxAmmo", &ShopView::Do<&IShopUIController::OnBuyAmmoForItem, true>);
    fields.Operation("UnlockItem", &ShopView::Do<&IShopUIController::OnUnlockItem>);
    fields.Operation("EquipItem", &ShopView::Do<&IShopUIController::OnEquipItem>);
    fields.Operation("UnequipItem", &ShopView::Do<&IShopUIController::OnUnequipItem>);
    fields.Operation("UpgradeItem", &ShopView::Do<&IShopUIController::OnItemUpgradeButtonClick>);
    fields.Operation("OrderItem", &ShopView::OnOrder);
    fields.Operation("EquipAbility", &ShopView::EquipAbilityClick);
    fields.Operation("CloseAbilityEquipPanel", &ShopView::CloseAbilityEquipPanelClick);
}

void ShopView::PostResolved()
{
    BaseView::PostResolved();
    for (ItemTypeButton* button : TypeButtons())
        button->Init([this](ShopCategory category) { controller->OnCategorySelect(category); }, "");
}

// Opening and closing

void ShopView::Open()
{
    BaseView::Open();
    UpdateCategories();
    controller->OnCategorySelect(controller->IsTutorialActive() ? ShopCategory::SubMachineGun
                                                                : ShopCategory::Recommend);
}

// What stands on the stage stays there behind pop-ups.
void ShopView::Close()
{
    if (IsActive())
    {
        ReleaseMannequin();
        shopPreviewManager->StopShow();
    }
    BaseView::Close();
    equipAbilitiesPanel->SetActive(false);
    itemInfoPanel->Clear();
    lastUpdatedItem = nullptr;
    lastItems.clear();
}

void ShopView::OnFocus()
{
    BaseView::OnFocus();
    Preview();
}

void ShopView::BackButtonClicked(bool)
{
    if (equipAbilitiesPanel->IsActive())
        CloseAbilityEquipPanelClick();
    else
        menuToolbarView->GoBack();
}

// Categories

// Those that are on the screen, in its order.
std::vector<ItemTypeButton*> ShopView::TypeButtons() const
{
    return categoryScroll->Object().GetAllInChildren<ItemTypeButton>(true);
}

std::vector<ShopCategory> ShopView::GetActiveCategories() const
{
    std::vector<ShopCategory> result;
    for (const ItemTypeButton* button : TypeButtons())
        result.push_back(button->GetCategory());
    return result;
}

void ShopView::UpdateCategoryDiscounts(const std::vector<ShopCategory>& categories)
{
    for (ItemTypeButton* button : TypeButtons())
        button->ShowDiscount(std::ranges::find(categories, button->GetCategory()) != categories.end());
}

void ShopView::UpdateCategories()
{
    const std::vector<ShopCategory> discounted = controller->GetDiscountedCategory();
    UpdateCategoryDiscounts(discounted);
    std::vector<LayoutRect*> shown;
    for (ItemTypeButton* button : TypeButtons())
    {
        const bool isShown = button->GetCategory() != ShopCategory::Discount || !discounted.empty();
        if (button->Object().IsActive() != isShown)
            button->Object().SetActive(isShown);
        if (isShown)
            shown.push_back(button->Object().Get<LayoutRect>());
    }
    if (!categoryScroll->Holds(shown))
        categoryScroll->SetItems(shown);
}

void ShopView::UpdateCategoryButtons(ShopCategory category)
{
    categoryScroll->SetSelectedCategory(category);
    for (ItemTypeButton* button : TypeButtons())
        button->Refresh(button->GetCategory() == category);
}

// Items

void ShopView::UpdateItemList(const std::vector<ShopItemInfoView*>& items, bool scrollAndRefreshSelected)
{
    const bool isSameList = items.size() == lastItems.size() && std::ranges::is_permutation(items, lastItems);
    if (!isSameList)
    {
        lastItems = items;
        if (!controller->IsTutorialActive())
            std::ranges::stable_sort(lastItems, std::greater{}, &ShopItemInfoView::discount);
        MatchItemButtons(lastItems.size());
    }
    for (size_t i = 0; i < lastItems.size(); ++i)
        itemButtons[i]->Init(*lastItems[i], [this](const std::string& name) { controller->OnItemSelect(name); });

    itemInfoPanel->Object().SetActive(!lastItems.empty());
    if (!isSameList || scrollAndRefreshSelected)
    {
        std::vector<LayoutRect*> rects;
        for (const Ref<ItemViewButton>& button : itemButtons)
            rects.push_back(button->GetTransform());
        itemScroll->SetItems(rects);
    }
    if (scrollAndRefreshSelected && !lastItems.empty())
        controller->OnItemSelect(std::string(lastItems.front()->name));
}

void ShopView::MatchItemButtons(size_t count)
{
    for (; itemButtons.size() > count; itemButtons.pop_back())
        poolManager->ReturnToPool(itemButtons.back().Get());
    while (itemButtons.size() < count)
    {
        ItemViewButton& button = poolManager->GetFromPool(*itemViewButtonPrefab);
        button.Object().SetParent(&itemScroll->Object(), false);
        button.Object().SetLocalPose({}, {});
        button.Object().SetLocalScale(Vector3::One);
        itemButtons.push_back(&button);
    }
}

void ShopView::UpdateItem(ShopItemInfoView& item)
{
    for (const Ref<ItemViewButton>& button : itemButtons)
    {
        const bool isSelected = button->GetItemInfo() == item.name;
        button->Refresh(isSelected);
        if (isSelected)
            itemScroll->SetSelectedItem(button->GetTransform());
    }
    itemInfoPanel->Init(item);
    if (std::exchange(lastUpdatedItem, &item) != &item)
        CloseAbilityEquipPanelClick(); // it asked about the other one
    if (IsActive())
        Preview();
}

bool ShopView::IsMeant(const char* action)
{
    constexpr double doubleTapSeconds = 0.4;
    const double now = Time::UnscaledNow();
    if (action != lastAction && now - lastActionTime < doubleTapSeconds)
        return false;
    lastAction = action;
    lastActionTime = now;
    return true;
}

void ShopView::OnOrder()
{
    const ShopItemInfoView* item = itemInfoPanel->GetItemInfoView();
    if (!item || !item->canOrder)
        return;
    controller->OnOrderItem(*itemInfoPanel->GetItemInfoView());
    if (!item->canOrder)
        itemInfoPanel->SetCarDeliveryPanel(true);
}

// Abilities

void ShopView::OpenAbilityEquipPanel(const std::vector<EquippedAbility>& equipped, bool forActiveAbility)
{
    equipAbilitiesPanel->SetActive(true);
    for (const AbilityEquipButton& slot : equipAbilitiesButtons)
    {
        const auto found = std::ranges::find(equipped, slot.slotIndex, &EquippedAbility::slot);
        slot.abilityIcon->Object().SetActive(found != equipped.end());
        if (found != equipped.end())
            slot.abilityIcon->SetSprite(found->info->icon);
        slot.button->SetInteractable(slot.forActiveAbility == forActiveAbility);
        slot.button->Object().SetActive(slot.forActiveAbility == forActiveAbility);
    }
}

// On the stage

void ShopView::Preview()
{
    if (!lastUpdatedItem)
        return;
    const ShopItemInfoView& item = *lastUpdatedItem;
    const bool standsAlone = item.itemType == ShopItemType::Vehicle || item.itemType == ShopItemType::Ability;
    if (standsAlone && item.shopModel)
    {
        ReleaseMannequin();
        shopPreviewManager->ViewModel(*item.shopModel, item.category, *playerviewRect, false);
        return Paint(item);
    }
    if (mannequin && item.category == mannequinCategory)
        shopPreviewManager->SetCameraByShopCategory(item.category, false);
    else
    {
        ReleaseMannequin(); // it may stand another way there
        mannequinCategory = item.category;
        shopPreviewManager->ViewModel(*playerMannequin, item.category, *playerviewRect, false);
        mannequin = shopPreviewManager->GetTargetModel()->GetInChildren<ShopMannequin>();
        mannequin->Init(*poolManager, *databaseManager, *preferenceManager);
    }
    Redress(item);
}

void ShopView::ReleaseMannequin()
{
    if (ShopMannequin* released = std::exchange(mannequin, nullptr).Get())
        released->DeInit();
}

// Everything that the player wears, with the item tried on. Weapons are held only to be looked at, and what hangs on
// the back would hide the clothes.
void ShopView::Redress(const ShopItemInfoView& item)
{
    mannequin->RedressToDefault();
    const bool canBeWorn = item.itemType == ShopItemType::Clothes || item.itemType == ShopItemType::Accessory;
    for (const ShopItemInfoView* worn : controller->GetEquipedItems(canBeWorn ? item.name : ""))
        if (worn->name != item.name &&
            (worn->category == ShopCategory::Parachute || worn->category == ShopCategory::SkateBoard))
            continue;
        else if (worn->itemType == ShopItemType::Clothes)
            mannequin->PutCloth(databaseManager->GetInfo<ClothesInfo>(worn->name));
        else if (worn->itemType == ShopItemType::Accessory)
            mannequin->PutAccessory(databaseManager->GetInfo<ClothesInfo>(worn->name));
    if (item.itemType == ShopItemType::Weapon && item.shopModel)
        mannequin->SetWeaponModel(item.shopModel);
    mannequin->PutItem(item.itemType == ShopItemType::Item ? item.entry : nullptr);
    mannequin->Animate(item.shopPreviewAnim ? item.shopPreviewAnim->animation : nullptr,
                       item.shopPreviewAnim ? item.shopPreviewAnim->animationType
                                            : ShopPreviewAnimationType::IdleAfterFinish);
}

void ShopView::Paint(const ShopItemInfoView& vehicle) const
{
    const auto* info = dynamic_cast<const VehicleInfo*>(vehicle.entry);
    if (!info)
        return;
    const auto paints = databaseManager->FindInfos<VehicleColorsInfo>(info->vehicleColors);
    if (paints.empty())
        return;
    using namespace DravonShaderHelper;
    const auto parts = shopPreviewManager->GetTargetModel()->GetAllInChildren<Renderer>(true);
    SetMaterialsColorProperty(parts, RedPropertyID, paints.front()->palette.colorRedChannel);
    SetMaterialsColorProperty(parts, GreenPropertyID, paints.front()->palette.colorGreenChannel);
}
