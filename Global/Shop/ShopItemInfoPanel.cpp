#include "Global/Shop/ShopItemInfoPanel.h"

#include "Bindero/Core/GlobalContext.h"
#include "Common/Texts/Texts.h"
#include "Engine/Picture/Sprite.h"
#include "Global/Localization/ILocalizationManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

static const ComponentClass<ShopItemInfoPanel> componentClass{"ShopItemInfoPanel"};
static const ComponentClass<ShopItemStatView> statClass{"ShopItemStatView"};
static const ComponentClass<RequirementInfo> requirementClass{"RequirementInfo"};

namespace
{
std::string ShopWord(std::string_view key)
{
    return GlobalContext::Instance().GetBean<ILocalizationManager>().Translate(key);
}

void ShowPart(Component* part, bool show)
{
    if (part && part->Object().IsActive() != show)
        part->Object().SetActive(show);
}

void ShowButton(const Ref<Button>& button, bool show, bool isEnabled = true)
{
    ShowPart(button.Get(), show);
    button->SetInteractable(isEnabled);
}

// The row of a list whose first one is the pattern for the others.
template <class Row>
Row& ShopRow(SceneObject& list, int index)
{
    while (list.ChildCount() <= index)
        SceneObject::Copy(list.Child(0), &list);
    list.Child(index).SetActive(true);
    return *list.Child(index).Get<Row>();
}

void HideRowsFrom(SceneObject& list, size_t count)
{
    for (size_t i = count; i < list.Children().size(); ++i)
        list.Child(static_cast<int>(i)).SetActive(false);
    if (list.IsActive() != (count > 0))
        list.SetActive(count > 0);
}
}

void ShopItemStatView::Describe(Fields& fields)
{
    fields("valueSlider", valueSlider)("upgradedValueSlider", upgradedValueSlider);
    fields("image", image)("statName", statName)("statValue", statValue);
}

void ShopItemStatView::Init(const ShopItemInfoView::Stat& stat, Sprite* icon, std::string_view name)
{
    image->SetSprite(icon);
    ShowPart(image.Get(), icon);
    for (const Ref<Slider>& slider : {valueSlider, upgradedValueSlider})
        slider->SetMax(GetStatMaxValue(stat.type));
    valueSlider->SetValue(stat.base);
    upgradedValueSlider->SetValue(stat.upgraded);
    statName->SetText(std::string(name));
    statValue->SetText(FormatExactly(std::round(stat.base * 10.0f) / 10.0f));
}

void RequirementInfo::Describe(Fields& fields)
{
    fields("checkBoxImage", checkBoxImage)("checkedColor", checkedColor)("uncheckedColor", uncheckedColor);
    fields("shortDescription", shortDescription)("progressionSlider", progressionSlider);
    fields.Operation("OnButtonClick", &RequirementInfo::OnButtonClick);
}

void RequirementInfo::InitInfo(int requirementIndex, const RequirementRepresentation& requirement)
{
    index = requirementIndex;
    checkBoxImage->SetColour(requirement.isFulfilled ? checkedColor : uncheckedColor);
    shortDescription->SetText(requirement.shortDescription);
    progressionSlider->SetMax(requirement.maxProgression);
    progressionSlider->SetValue(requirement.currentProgression);
}

void RequirementInfo::OnButtonClick()
{
    if (auto* panel = Object().GetInParents<ShopItemInfoPanel>())
        panel->OnRequirementInfoPressed(index);
}

void ShopItemInfoPanel::PricedButton::Describe(Fields& fields)
{
    fields("button", button)("price", price)("amount", amount)("currency", currency);
}

void ShopItemInfoPanel::StatsIconInfo::Describe(Fields& fields)
{
    fields("statType", statType)("icon", icon);
}

void ShopItemInfoPanel::Describe(Fields& fields)
{
    fields("icon", icon)("infoButton", infoButton)("altDescriptionText", altDescriptionText)("statIcons", statIcons);
    fields("captionText", captionText)("mainDescriptionText", mainDescriptionText)("countText", countText);
    fields("ammoTotalCountText", ammoTotalCountText)("fullPriceText", fullPriceText);
    fields("requirementPanel", requirementPanel)("requiredLevelText", requiredLevelText);
    fields("buyButton", buyButton)("buyMaxCountButton", buyMaxCountButton)("buyAmmoButton", buyAmmoButton);
    fields("buyMaxAmmoButton", buyMaxAmmoButton)("orderButton", orderButton)("unlockButton", unlockButton);
    fields("equipButton", equipButton)("unequipButton", unequipButton)("upgradeButton", upgradeButton);
    fields("orderLockImage", orderLockImage)("buttonsPanel", buttonsPanel)("emptyButton", emptyButton);
    fields("carDeliveryPanel", carDeliveryPanel)("statsPanel", statsPanel)("requirementsPanel", requirementsPanel);
    fields("requirementFullDescriptionPanel", requirementFullDescriptionPanel);
    fields("requirementFullDescriptionText", requirementFullDescriptionText);
}

void ShopItemInfoPanel::Init(ShopItemInfoView& item)
{
    info = &item;
    ShowWords();
    ShowPurchase();
    ShowAmmo();
    ShowStats();
    ShowRequirements();
    carDeliveryPanel->SetActive(false);
    ShowPlaceholder();
}

void ShopItemInfoPanel::ShowWords() const
{
    icon->SetSprite(info->icon);
    ShowPart(icon.Get(), info->icon);
    captionText->SetText(info->caption);
    const bool hasStats = !info->stats.empty();
    mainDescriptionText->SetText(info->descr);
    altDescriptionText->SetText(info->descr);
    ShowPart(mainDescriptionText.Get(), hasStats);
    ShowPart(altDescriptionText.Get(), !hasStats);
    infoButton->SetActive(hasStats);
    const bool isLevelMissing = info->levelCurrent < info->levelReq && !info->isPurchased;
    requirementPanel->SetActive(isLevelMissing);
    requiredLevelText->SetText(FillPlaces(ShopWord("LEVEL {0}"), std::vector{std::to_string(info->levelReq)}));
    ShowPart(countText.Get(), info->hasCount);
    countText->SetText(fmt::format("{} / {}", info->count, info->maxCount));
}

void ShopItemInfoPanel::ShowPrice(const PricedButton& button, int64_t price, const std::string& currency) const
{
    const auto shown = static_cast<int>(std::min<int64_t>(price, std::numeric_limits<int>::max()));
    button.price->SetText(FormatNumber(shown));
    button.currency->Show(currency);
}

void ShopItemInfoPanel::ShowPurchase() const
{
    const bool isPurchased = info->isPurchased;
    const bool isBlocked = std::ranges::any_of(info->requirements, [](const auto& one) { return !one.isFulfilled; });
    const bool isLevelReached = info->levelCurrent >= info->levelReq;

    ShowButton(unlockButton, !info->isUnlocked, !isBlocked);
    const bool canBuy = info->isUnlocked && !isBlocked && !isPurchased && isLevelReached;
    ShowButton(buyButton.button, canBuy);
    ShowPrice(buyButton, info->PriceOf(1), info->currencyName);
    ShowPart(fullPriceText.Get(), info->discount > 0.0f);
    fullPriceText->SetText(FormatNumber(info->price));
    ShowMaxCount(canBuy);

    ShowButton(equipButton, isPurchased && !info->isEquiped);
    ShowButton(unequipButton, isPurchased && info->isEquiped && !info->isAutoEquipped);
    ShowButton(upgradeButton, isPurchased && info->isModable);
    ShowButton(orderButton.button, isPurchased && info->orderable, info->canOrder);
    ShowPrice(orderButton, info->orderPrice, info->orderCurrencyName);
    orderLockImage->SetActive(!info->canOrder);
}

// It is no way round the locks of an item.
void ShopItemInfoPanel::ShowMaxCount(bool canBuy) const
{
    const int missing = std::clamp(info->maxCount - info->count, 0, std::max(0, info->maxCount));
    int64_t price = info->isConsumableWeapon ? int64_t{missing} * info->ammoPrice : info->PriceOf(missing);
    if (info->isConsumableWeapon && !info->isPurchased) // the weapon is bought first, and brings a clip along
        price = info->PriceOf(1) + int64_t{std::max(0, missing - info->ammoClipSize)} * info->ammoPrice;
    ShowButton(buyMaxCountButton.button, info->hasCount && missing > 0 && (canBuy || info->isPurchased));
    ShowPrice(buyMaxCountButton, price, info->currencyName);
    buyMaxCountButton.amount->SetText(fmt::format("+{}", missing));
}

void ShopItemInfoPanel::ShowAmmo() const
{
    const bool canBuy = info->hasAmmo && info->isPurchased;
    const bool isFull = info->ammoToFull <= 0;
    ShowPart(ammoTotalCountText.Get(), info->hasAmmo && !info->hasCount);
    ammoTotalCountText->SetText(fmt::format("{}/{}", info->ammoCount, info->maxAmmo));
    ShowButton(buyAmmoButton.button, canBuy && !(info->isConsumableWeapon && isFull), !isFull);
    ShowPrice(buyAmmoButton, int64_t{info->ammoPrice} * info->ammoClipSize, info->ammoCurrencyName);
    buyAmmoButton.amount->SetText(fmt::format("+{}", info->ammoClipSize));
    ShowButton(buyMaxAmmoButton.button, canBuy && !info->hasCount, !isFull);
    ShowPrice(buyMaxAmmoButton, int64_t{info->ammoPrice} * info->ammoToFull, info->ammoCurrencyName);
    buyMaxAmmoButton.amount->SetText(fmt::format("+{}", info->ammoToFull));
}

void ShopItemInfoPanel::ShowPlaceholder() const
{
    emptyButton->SetActive(false);
    const auto isShown = [](const auto& button) { return button->IsActive(); };
    emptyButton->SetActive(std::ranges::count_if(buttonsPanel->Children(), isShown) < 2);
}

void ShopItemInfoPanel::ShowStats() const
{
    for (size_t i = 0; i < info->stats.size(); ++i)
    {
        const ShopItemInfoView::Stat& stat = info->stats[i];
        const auto found = std::ranges::find(statIcons, stat.type, &StatsIconInfo::statType);
        ShopRow<ShopItemStatView>(*statsPanel, static_cast<int>(i))
            .Init(stat, found == statIcons.end() ? nullptr : found->icon, ShopWord("ShopStat/" + ::ToText(stat.type)));
    }
    HideRowsFrom(*statsPanel, info->stats.size());
}

void ShopItemInfoPanel::ShowRequirements()
{
    for (size_t i = 0; i < info->requirements.size(); ++i)
        ShopRow<RequirementInfo>(*requirementsPanel, static_cast<int>(i))
            .InitInfo(static_cast<int>(i), info->requirements[i]);
    HideRowsFrom(*requirementsPanel, info->requirements.size());
    activeRequirementDescription = -1;
    requirementFullDescriptionPanel->SetActive(false);
}

void ShopItemInfoPanel::OnRequirementInfoPressed(int requirementIndex)
{
    if (!info)
        return;
    const bool isOpened = requirementIndex != activeRequirementDescription;
    activeRequirementDescription = isOpened ? requirementIndex : -1;
    requirementFullDescriptionText->SetText(info->requirements.at(requirementIndex).fullDescription);
    requirementFullDescriptionPanel->SetActive(isOpened);
}
