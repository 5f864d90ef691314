#pragma once

#include "Common/Database/ShopCategory.h"
#include "Common/PanelManager/IView.h"

#include <string_view>
#include <vector>

class IVehicleDeliveryManager;
class ShopItemInfo;
struct ShopItemInfoView;

struct DiscountedItem
{
    const ShopItemInfo* item = nullptr;
    float discount = 0.0f; // the part taken off the price, 0..1
};

class IShopUIController : public virtual IUIController
{
public:
    // The next time the shop opens, the player prepares for a quest.
    virtual void SetIsQuestInPreparation(bool value) = 0;

    virtual void OnCategorySelect(ShopCategory category) = 0;
    virtual void OnItemSelect(std::string_view itemName) = 0;

    // One item costs nothing; an empty name ends it.
    virtual void SetFreePrice(std::string_view itemName) = 0;

    // The player has it from now on, ready for use as if he had bought it here.
    virtual void Own(std::string_view itemName) = 0;

    virtual void OnBuyItem(ShopItemInfoView& itemView) = 0;
    virtual void OnBuyAmmoForItem(ShopItemInfoView& itemView, bool buyMax) = 0;
    virtual void OnEquipItem(ShopItemInfoView& itemView) = 0;
    virtual void OnUnequipItem(ShopItemInfoView& itemView) = 0;
    virtual void OnOrderItem(ShopItemInfoView& itemView) = 0;
    virtual void OnItemUpgradeButtonClick(ShopItemInfoView& itemView) = 0;

    // What the figure wears and holds with this item tried on, which comes last. They stay until the shop closes.
    virtual std::vector<ShopItemInfoView*> GetEquipedItems(std::string_view itemIdForPreview) = 0;
    virtual const ShopItemInfo& GetItemInfo(std::string_view name) const = 0;
    virtual void EquipAbilityInSlot(int slotIndex) = 0;

    // Told by the deliveries of a mission at their start.
    virtual void SetVehicleDeliveryManager(IVehicleDeliveryManager& vehicleDeliveryManager) = 0;

    virtual std::vector<ShopCategory> GetDiscountedCategory() = 0;

    // Goes on with what the player had no money for.
    virtual void BuyItemAfterExchange() = 0;

    // In the order in which they were drawn.
    virtual std::vector<DiscountedItem> GetDiscountedItems(bool onlyCanBuyMore) = 0;
    virtual bool IsTutorialActive() const = 0;
    virtual void OnUnlockItem(ShopItemInfoView& itemView) = 0;
    virtual void OnBuyMaxCount(ShopItemInfoView& itemView) = 0;
};
