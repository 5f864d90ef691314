/*
 * Answers for a shop with nothing in it: lists come back empty, and buying, equipping and
 * unlocking have no effect. No call leaves a trace, so a purchase isn't remembered and no money is
 * taken here. Asking for one particular item is the exception, as it throws.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/Shop/IShopUIController.h"

#include <stdexcept>

// A shop without wares.
class StandinShopUIController final : public Component, public IShopUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void SetIsQuestInPreparation(bool) override {}
    void OnCategorySelect(ShopCategory) override {}
    void OnItemSelect(std::string_view) override {}
    void SetFreePrice(std::string_view) override {}
    void OnBuyItem(ShopItemInfoView&) override {}
    void OnBuyAmmoForItem(ShopItemInfoView&, bool) override {}
    void OnEquipItem(ShopItemInfoView&) override {}
    void OnUnequipItem(ShopItemInfoView&) override {}
    void OnOrderItem(ShopItemInfoView&) override {}
    void OnItemUpgradeButtonClick(ShopItemInfoView&) override {}
    // Defined further down, since building and destroying the vector needs the complete
    // ShopItemInfoView, which at this point is still just declared.
    std::vector<ShopItemInfoView> GetEquipedItems(std::string_view) override;
    // The return type is a reference, so there is no empty value to give back. Callers must be
    // ready for the exception, whatever the name.
    const ShopItemInfo& GetItemInfo(std::string_view) const override { throw std::out_of_range("The shop is empty"); }
    void EquipAbilityInSlot(int) override {}
    void SetVehicleDeliveryManager(IVehicleDeliveryManager&) override {}
    std::vector<ShopCategory> GetDiscountedCategory() override { return {}; }
    void BuyItemAfterExchange() override {}
    std::vector<DiscountedItem> GetDiscountedItems(bool) override { return {}; }
    bool IsTutorialActive() const override { return false; }
    void OnUnlockItem(ShopItemInfoView&) override {}
    void OnBuyMaxCount(ShopItemInfoView&) override {}
};

// Has no members; it exists to complete the type for the vector below.
class ShopItemInfoView
{
};
std::vector<ShopItemInfoView> StandinShopUIController::GetEquipedItems(std::string_view)
{
    return {};
}
static const ComponentClass<StandinShopUIController> componentClass{"ShopUIController", Singleton};
