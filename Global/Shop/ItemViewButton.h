#pragma once

#include "Common/SelectingScroll/SelectingScroll.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Global/Shop/CurrencyIcon.h"
#include "Global/Shop/ShopItemInfoView.h"

#include <functional>

class Animator;

// An item in the list of the shop.
class ItemViewButton final : public Component, public IScrollSelectable
{
public:
    using OnClick = std::function<void(const std::string& itemName)>;

    void Init(const ShopItemInfoView& item, OnClick newOnClick);
    void Refresh(bool isSelected);
    const std::string& GetItemInfo() const { return itemName; }

    void SetSelected(bool isSelected, bool callOnClick) override;
    LayoutRect* GetTransform() const override { return Object().Get<LayoutRect>(); }

    void Created() override;
    void Describe(Fields& fields) override;

private:
    void Clicked();

    // Set by designers
    Ref<SpriteImage> image;
    Ref<SceneObject> selected;
    Ref<SceneObject> ammoPanel;
    Ref<Text> ammoCount;
    Ref<Text> captionText;
    Ref<SceneObject> discount;
    Ref<Text> discountText;
    Ref<Text> priceText;
    Ref<CurrencyIcon> currency;
    Ref<SceneObject> owned;
    Ref<Animator> animator; // may be none

    std::string itemName;
    OnClick onClick;
};
