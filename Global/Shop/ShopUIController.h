#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Common/YesNo/IYesNoView.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/ExchangeUIPanel/IExchangeView.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/IAP/IIAPView.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Shop/IShopView.h"
#include "Global/Shop/ShopItemRecords.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeManager.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"
#include "Global/Tutorial/ITutorialManager.h"

#include <optional>

class AbilityInfo;
class IWeaponModsView;

// Sells what the catalogue has. A purchase pays and gives within one call, so that no end of the game can part the two.
class ShopUIController final : public BaseUIController, public IShopUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<ISlotsManager, IDatabaseManager, ITimeManager, IStorageManager>;

    void PostResolved() override;
    void OnOpen() override;
    void OnClose() override;
    void LateFrame() override;
    void SetIsQuestInPreparation(bool value) override { isQuestInPreparation = value; }

    void OnCategorySelect(ShopCategory category) override;
    void OnItemSelect(std::string_view itemName) override;

    void Own(std::string_view itemName) override;
    void OnBuyItem(ShopItemInfoView& itemView) override;
    void OnBuyMaxCount(ShopItemInfoView& itemView) override;
    void OnBuyAmmoForItem(ShopItemInfoView& itemView, bool buyMax) override;
    void OnOrderItem(ShopItemInfoView& itemView) override;
    void OnUnlockItem(ShopItemInfoView& itemView) override;
    void BuyItemAfterExchange() override;

    void OnEquipItem(ShopItemInfoView& itemView) override;
    void OnUnequipItem(ShopItemInfoView& itemView) override;
    void EquipAbilityInSlot(int slotIndex) override;
    void OnItemUpgradeButtonClick(ShopItemInfoView& itemView) override;
    std::vector<ShopItemInfoView*> GetEquipedItems(std::string_view itemIdForPreview) override;

    const ShopItemInfo& GetItemInfo(std::string_view name) const override;
    void SetVehicleDeliveryManager(IVehicleDeliveryManager& manager) override;
    void SetFreePrice(std::string_view itemName) override;
    std::vector<ShopCategory> GetDiscountedCategory() override;
    std::vector<DiscountedItem> GetDiscountedItems(bool onlyCanBuyMore) override;
    bool IsTutorialActive() const override { return tutorialManager->IsTutorialActive(); }

    void Describe(Fields& fields) override;

private:
    NAMED_MEMBER_ENUM(BuyType, BuyItem = 0, BuyAmmo = 1, OrderDelivery = 2, BuyMaxAmmo = 3)

    // What waits for money.
    struct Purchase
    {
        BuyType type;
        std::string item;
    };

    ShopItemInfoView& Record(std::string_view name);
    std::vector<const ShopItemInfo*> ListOf(ShopCategory category);
    std::vector<ShopItemInfoView*> RecordsOf(ShopCategory category);
    void RefreshScreen(std::string_view item);

    // Each tells whether it was paid for.
    bool Buy(ShopItemInfoView& itemView);
    bool Pay(const std::string& currency, int64_t price, BuyType type, const ShopItemInfoView& itemView);
    void AskForCurrency(const std::string& currency, int64_t missing, BuyType type, const ShopItemInfoView& itemView);
    void CountPurchases(ShopCategory category, int count);

    void OpenSlotPanel();
    void AddDefaultAbility(const char* name, int slot);
    void DrawDiscounts();
    void OnDelayedServerTimeSync(const TimeManagerEventParams&);
    void OnStorageChanged(const StorageEventParametrs&) { isScreenOutdated = true; }
    void OnModsChanged(const ModsEventParametrs&) { isScreenOutdated = true; }

    Inject<IShopView> shopView;
    Inject<IMainUIView> mainUIView;
    Inject<IDatabaseManager> databaseManager;
    Inject<IStorageManager> storageManager;
    Inject<ILocalizationManager> localisationManager;
    Inject<IStatsManager> statsManager;
    Inject<IAdsManager> adsManager;
    Inject<ISlotsManager> slotsManager;
    Inject<ITimedAnalyticManager> timedAnalyticsManager;
    Inject<IYesNoView> yesNoView;
    Inject<IIAPView> iapView;
    Inject<IExchangeView> exchangeView;
    Inject<IExchangeUIController> exchangeUiController;
    Inject<IWeaponModsManager> weaponModsManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IShopPreviewManager> shopPreviewManager;
    Inject<ITimeManager> timeManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<BinderoContext> context;

    // Set by designers
    std::vector<std::string> defaultRecommendedItems;
    Sprite* moneyCurrency = nullptr;
    Sprite* gemCurrency = nullptr;
    Sprite* warning = nullptr;

    std::unique_ptr<ShopItemRecords> records;
    ShopCategory currentCategory = ShopCategory::Recommend;
    std::string currentItem;
    std::optional<Purchase> waitingForExchange;
    const AbilityInfo* abilityForEquip = nullptr;
    Ref<IVehicleDeliveryManager> vehicleDeliveryManager; // of the mission
    bool isQuestInPreparation = false;
    bool isScreenOutdated = false;
};
