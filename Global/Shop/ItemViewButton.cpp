#include "Global/Shop/ItemViewButton.h"

#include "Common/Texts/Texts.h"
#include "Engine/Animation/Animator.h"
#include "Global/Shop/DailyDiscounts.h"

#include <fmt/format.h>

static const ComponentClass<ItemViewButton> componentClass{"ItemViewButton"};

void ItemViewButton::Describe(Fields& fields)
{
    fields("image", image)("selected", selected)("ammoPanel", ammoPanel)("ammoCount", ammoCount);
    fields("captionText", captionText)("discount", discount)("discountText", discountText);
    fields("priceText", priceText)("currency", currency)("owned", owned)("animator", animator);
}

void ItemViewButton::Created()
{
    Object().Get<Button>()->onClick.Add({this, &ItemViewButton::Clicked});
}

void ItemViewButton::Clicked()
{
    if (onClick)
        onClick(std::string(itemName)); // which may give this button to another item
}

void ItemViewButton::Init(const ShopItemInfoView& item, OnClick newOnClick)
{
    itemName = item.name;
    onClick = std::move(newOnClick);
    if (item.icon)
        image->SetSprite(item.icon);
    image->Object().SetActive(item.icon != nullptr);
    captionText->SetText(item.caption);
    const bool hasAmmoPanel = item.hasAmmo && item.isPurchased && !item.isConsumableWeapon;
    ammoPanel->SetActive(hasAmmoPanel || item.hasCount);
    ammoCount->SetText(item.hasCount ? fmt::format("{}/{}", item.count, item.maxCount)
                                     : fmt::format("{:02}", item.ammoCount + item.ammoInCartridge));

    const bool isForSale = !item.isPurchased;
    discount->SetActive(isForSale && item.discount > 0.0f);
    discountText->SetText(fmt::format("-{}%", DailyDiscounts::Percent(item.price, item.discountPrice)));
    owned->SetActive(item.isPurchased && !item.hasCount);
    priceText->Object().SetActive(isForSale);
    currency->Object().SetActive(isForSale);
    priceText->SetText(FormatNumber(static_cast<int>(item.PriceOf(1))));
    currency->Show(item.currencyName);
}

void ItemViewButton::Refresh(bool isSelected)
{
    if (selected->IsActive() != isSelected)
        selected->SetActive(isSelected);
    if (animator)
        animator->SetBool(AnimatorHash("Selected"), isSelected);
}

void ItemViewButton::SetSelected(bool isSelected, bool callOnClick)
{
    Refresh(isSelected);
    if (callOnClick)
        Clicked();
}
