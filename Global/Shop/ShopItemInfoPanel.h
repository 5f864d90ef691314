#pragma once

#include "Engine/Interface/Button.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"
#include "Global/Shop/CurrencyIcon.h"
#include "Global/Shop/ShopItemInfoView.h"

// The bar of a stat: what it is now, and what it could become.
class ShopItemStatView final : public Component
{
public:
    void Init(const ShopItemInfoView::Stat& stat, Sprite* icon, std::string_view name);
    void Describe(Fields& fields) override;

private:
    Ref<SpriteImage> image;
    Ref<Slider> valueSlider;
    Ref<Slider> upgradedValueSlider;
    Ref<Text> statName;
    Ref<Text> statValue;
};

// Something that the player must reach first. A tap explains it.
class RequirementInfo final : public Component
{
public:
    void InitInfo(int requirementIndex, const RequirementRepresentation& requirement);
    void OnButtonClick();
    void Describe(Fields& fields) override;

private:
    Ref<SpriteImage> checkBoxImage;
    Colour checkedColor;
    Colour uncheckedColor;
    Ref<Text> shortDescription;
    Ref<Slider> progressionSlider;
    int index = 0;
};

// Says everything about the selected item and shows what can be done with it now.
class ShopItemInfoPanel final : public Component
{
public:
    // A button that costs something. All but the button may be missing.
    struct PricedButton
    {
        Ref<Button> button;
        Ref<Text> price;
        Ref<Text> amount; // what one gets for it
        Ref<CurrencyIcon> currency;

        void Describe(Fields& fields);
    };

    struct StatsIconInfo
    {
        ShopItemStatType statType = ShopItemStatType::Damage;
        Sprite* icon = nullptr;

        void Describe(Fields& fields);
    };

    void Init(ShopItemInfoView& item);
    ShopItemInfoView* GetItemInfoView() const { return info; }

    // Of the item that was shown, when its record goes.
    void Clear() { info = nullptr; }

    // A second press closes it.
    void OnRequirementInfoPressed(int requirementIndex);
    void SetCarDeliveryPanel(bool isActive) { carDeliveryPanel->SetActive(isActive); }

    void Describe(Fields& fields) override;

private:
    void ShowWords() const;
    void ShowPurchase() const;
    void ShowMaxCount(bool canBuy) const;
    void ShowAmmo() const;
    void ShowPlaceholder() const;
    void ShowStats() const;
    void ShowRequirements();
    void ShowPrice(const PricedButton& button, int64_t price, const std::string& currency) const;

    // Set by designers
    Ref<SpriteImage> icon;
    Ref<Text> captionText;
    Ref<Text> mainDescriptionText; // of an item with stats
    Ref<SceneObject> infoButton;   // folds that away
    Ref<Text> altDescriptionText;  // of an item without
    Ref<Text> countText;
    Ref<Text> ammoTotalCountText;
    Ref<Text> fullPriceText; // without the discount
    Ref<SceneObject> requirementPanel;
    Ref<Text> requiredLevelText;
    PricedButton buyButton;
    PricedButton buyMaxCountButton;
    PricedButton buyAmmoButton;
    PricedButton buyMaxAmmoButton;
    PricedButton orderButton;
    Ref<SceneObject> orderLockImage; // while nothing can be delivered
    Ref<Button> unlockButton;
    Ref<Button> equipButton;
    Ref<Button> unequipButton;
    Ref<Button> upgradeButton;
    Ref<SceneObject> buttonsPanel;
    Ref<SceneObject> emptyButton; // stands there while it has fewer than two buttons
    Ref<SceneObject> carDeliveryPanel;
    std::vector<StatsIconInfo> statIcons;
    Ref<SceneObject> statsPanel; // its first child is the pattern of a row, as in the next
    Ref<SceneObject> requirementsPanel;
    Ref<SceneObject> requirementFullDescriptionPanel;
    Ref<Text> requirementFullDescriptionText;

    ShopItemInfoView* info = nullptr;
    int activeRequirementDescription = -1;
};
