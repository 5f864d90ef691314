#pragma once

#include "Common/Database/ShopCategory.h"
#include "Common/PanelManager/IView.h"

#include <vector>

struct EquippedAbility;
struct ShopItemInfoView;

class IShopView : public virtual IView
{
public:
    // Shows which category is open.
    virtual void UpdateCategoryButtons(ShopCategory category) = 0;

    // The items of the category; a new list begins with its first item selected. Records live until the shop closes.
    virtual void UpdateItemList(const std::vector<ShopItemInfoView*>& items, bool scrollAndRefreshSelected) = 0;

    // Shows one item in full.
    virtual void UpdateItem(ShopItemInfoView& item) = 0;

    // Lets the player choose a slot for an active or a passive ability.
    virtual void OpenAbilityEquipPanel(const std::vector<EquippedAbility>& equipped, bool forActiveAbility) = 0;

    // Those that have a button, in their order. Can be asked before the view has started.
    virtual std::vector<ShopCategory> GetActiveCategories() const = 0;

    virtual void UpdateCategoryDiscounts(const std::vector<ShopCategory>& categories) = 0;

    // Which categories there are, and where something is on sale.
    virtual void UpdateCategories() = 0;
};
