#include "Global/Shop/ShopUIController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Ability/AbilityInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/WeaponModifications/IWeaponModsView.h"
#include "Common/YesNo/ConfigCreator.h"
#include "Engine/Picture/Sprite.h"
#include "Mission/VehicleDelivery/IVehicleDeliveryManager.h"

#include <algorithm>
#include <limits>

static const ComponentClass<ShopUIController> componentClass{"ShopUIController", Singleton};

namespace
{
constexpr std::string_view GemsCurrency = "Currency/Gems";
}

void ShopUIController::Describe(Fields& fields)
{
    fields("defaultRecommendedItems", defaultRecommendedItems);
    fields("moneyCurrency", moneyCurrency)("gemCurrency", gemCurrency)("warning", warning);
}

void ShopUIController::PostResolved()
{
    records = std::make_unique<ShopItemRecords>(ShopItemRecords::Services{*context, *databaseManager, *storageManager,
                                                                          *localisationManager, *statsManager,
                                                                          *slotsManager, *weaponModsManager});
    if (timeManager->GetServerTime())
        DrawDiscounts();
    else
        timeManager->AddListener<ServerTimeSyncEvent>(this, &ShopUIController::OnDelayedServerTimeSync,
                                                      EventContextType::Global);
    storageManager->AddListener<StorageChangeCountEvent>(this, &ShopUIController::OnStorageChanged,
                                                         EventContextType::Global);
    weaponModsManager->AddListener<ModsChangedEvent>(this, &ShopUIController::OnModsChanged, EventContextType::Global);
    AddDefaultAbility("Kick", 0);
    for (const char* item : {"Item/Armor", "Item/SmallMedkit"})
        defaultRecommendedItems.push_back(item);
}

void ShopUIController::AddDefaultAbility(const char* name, int slot)
{
    if (storageManager->GetItemCount(name) == 1 || !databaseManager->FindInfo<AbilityInfo>(name))
        return;
    storageManager->SetItemCount(name, 1);
    slotsManager->EquipAbilityInSlot(name, slot);
}

void ShopUIController::OnOpen()
{
    adsManager->ToggleBanner(false);
    BaseUIController::OnOpen();
    records->Clear(); // what was sold outside of the shop has left one
    if (adsManager->IsInterstitialReady() && !isQuestInPreparation)
        adsManager->ShowInterstitial();
    isQuestInPreparation = false;
    timedAnalyticsManager->SendEvent(AnalyticsEventType::ShopOpen);
}

void ShopUIController::OnClose()
{
    if (!IsOpened())
        return;
    adsManager->ToggleBanner(true);
    BaseUIController::OnClose();
    if (auto* modsView = context->FindBean<IWeaponModsView>(); modsView && modsView->IsActive())
        modsView->Close();
    records->Clear();
    currentItem.clear();
    abilityForEquip = nullptr;
}

// Whatever happens while the shop is open, its buttons say what they take and give.
void ShopUIController::LateFrame()
{
    if (std::exchange(isScreenOutdated, false) && !currentItem.empty())
        RefreshScreen(currentItem);
}

void ShopUIController::SetVehicleDeliveryManager(IVehicleDeliveryManager& manager)
{
    vehicleDeliveryManager = &manager;
}

const ShopItemInfo& ShopUIController::GetItemInfo(std::string_view name) const
{
    return databaseManager->GetInfo<ShopItemInfo>(name);
}

// Categories and items

ShopItemInfoView& ShopUIController::Record(std::string_view name)
{
    records->canOrder = vehicleDeliveryManager && vehicleDeliveryManager->IsCanOderVehicle();
    return records->Get(name);
}

std::vector<const ShopItemInfo*> ShopUIController::ListOf(ShopCategory category)
{
    std::vector<const ShopItemInfo*> list;
    if (category == ShopCategory::Discount)
        for (const DiscountedItem& item : GetDiscountedItems(true))
            list.push_back(item.item);
    else if (category == ShopCategory::Recommend)
        list = databaseManager->FindInfos<ShopItemInfo>(defaultRecommendedItems);
    else
        list = databaseManager->GetAllInfoByShopCategory<ShopItemInfo>(category);
    return list;
}

std::vector<ShopItemInfoView*> ShopUIController::RecordsOf(ShopCategory category)
{
    std::vector<ShopItemInfoView*> result;
    for (const ShopItemInfo* entry : ListOf(category))
        result.push_back(&Record(entry->GetName()));
    return result;
}

void ShopUIController::OnCategorySelect(ShopCategory category)
{
    currentCategory = category;
    currentItem.clear();
    shopView->UpdateCategoryButtons(category);
    shopView->UpdateItemList(RecordsOf(category), true);
    shopPreviewManager->SetCameraByShopCategory(category, false);
}

void ShopUIController::OnItemSelect(std::string_view itemName)
{
    currentItem = itemName;
    shopView->UpdateItem(Record(itemName));
}

// After a purchase the same item stays selected, so that a second tap never buys another one.
void ShopUIController::RefreshScreen(std::string_view item)
{
    if (!IsOpened())
        return;
    isScreenOutdated = false;
    const std::string name(item);
    if (currentCategory == ShopCategory::Discount && GetDiscountedItems(true).empty())
        currentCategory = GetItemInfo(name).shopCategory; // he has bought the last offer
    shopView->UpdateCategories();
    shopView->UpdateCategoryButtons(currentCategory); // the column may have changed
    const std::vector<ShopItemInfoView*> list = RecordsOf(currentCategory);
    shopView->UpdateItemList(list, false);
    shopView->UpdateItem(Record(name));
}

std::vector<ShopItemInfoView*> ShopUIController::GetEquipedItems(std::string_view itemIdForPreview)
{
    std::vector<const IInfo*> items;
    slotsManager->GetAllEquippedItems(items, itemIdForPreview);
    std::vector<ShopItemInfoView*> result;
    for (const IInfo* item : items)
        if (const auto* entry = dynamic_cast<const ShopItemInfo*>(item);
            entry && entry->GetShopItemType() != ShopItemType::Other)
            result.push_back(&Record(entry->GetName()));
    return result;
}

// Purchases

bool ShopUIController::Pay(const std::string& currency, int64_t price, BuyType type, const ShopItemInfoView& itemView)
{
    const int count = storageManager->GetItemCount(currency);
    if (count < price)
    {
        AskForCurrency(currency, price - count, type, itemView);
        return false;
    }
    storageManager->SetItemCount(currency, static_cast<int>(count - price));
    return true;
}

void ShopUIController::AskForCurrency(const std::string& currency, int64_t missing, BuyType type,
                                      const ShopItemInfoView& itemView)
{
    const bool isGems = currency == GemsCurrency;
    if (const int rate = exchangeUiController->GetExchangeValue(); !isGems && rate > 0)
        if (const int64_t gems = (missing + rate - 1) / rate; gems <= storageManager->Gems())
        {
            waitingForExchange = {type, itemView.name};
            exchangeView->Open(static_cast<int>(gems));
            return;
        }
    const auto openWindow = [this, isGems] { iapView->Open(isGems ? IAPViewTab::Gems : IAPViewTab::Credits); };
    yesNoView->OpenWithSpecificConfig(ConfigCreator::CreateConfig("GET", openWindow, true,
                                                                  isGems ? gemCurrency : moneyCurrency, "NO", nullptr,
                                                                  false, nullptr, "GO TO SHOP", warning));
}

bool ShopUIController::Buy(ShopItemInfoView& itemView)
{
    // The screen may be older than what the player has: a second tap, or a reward that came meanwhile.
    const ShopItemInfoView& now = Record(itemView.name);
    if (now.isPurchased && !(now.isConsumableWeapon && now.count < now.maxCount))
        return false;
    if (!Pay(now.currencyName, now.PriceOf(1), BuyType::BuyItem, now))
        return false;
    Own(now.name);
    return true;
}

void ShopUIController::Own(std::string_view itemName)
{
    const ShopItemInfoView& item = Record(itemName);
    if (item.hasCount && !item.isConsumableWeapon)
        return storageManager->ChangeItemCount(item.name, 1);
    if (item.isConsumableWeapon)
        storageManager->ChangeItemCount(item.ammoName, std::max(1, item.ammoClipSize));
    if (storageManager->IsItemBought(item.name))
        return;
    storageManager->SetItemCount(item.name, 1);
    if (item.hasAmmo && !item.isConsumableWeapon) // a new weapon comes loaded
        storageManager->SetItemCount(storageManager->GetAmmoTypeCartridge(item.name), item.ammoClipSize);
    if (!item.isAutoEquipped && !item.abilityEqiup && !slotsManager->IsItemEquipped(item.name))
        slotsManager->EquipItem(item.name);
}

void ShopUIController::OnBuyItem(ShopItemInfoView& itemView)
{
    if (!Buy(itemView))
        return;
    CountPurchases(itemView.category, 1);
    RefreshScreen(itemView.name);
    if (itemView.abilityEqiup)
        OnEquipItem(itemView);
}

// As far as the money goes: more is asked for only when it bought nothing.
void ShopUIController::OnBuyMaxCount(ShopItemInfoView& itemView)
{
    const ShopItemInfoView& now = Record(itemView.name);
    if (!now.hasCount)
        return;
    const auto canPay = [this](const std::string& currency, int64_t price)
    { return storageManager->GetItemCount(currency) >= price; };
    if (now.isConsumableWeapon)
    {
        const bool isNew = !now.isPurchased;
        if (isNew && !Buy(itemView))
            return;
        if (!slotsManager->IsItemEquipped(itemView.name))
            slotsManager->EquipItem(itemView.name);
        const int64_t rest = int64_t{Record(itemView.name).ammoToFull} * now.ammoPrice;
        if (isNew && !canPay(now.ammoCurrencyName, rest))
            return RefreshScreen(itemView.name);
        return OnBuyAmmoForItem(itemView, true);
    }
    int bought = 0;
    while ((bought == 0 || canPay(now.currencyName, Record(itemView.name).PriceOf(1))) && Buy(itemView))
        ++bought;
    if (bought == 0)
        return;
    CountPurchases(itemView.category, bought);
    RefreshScreen(itemView.name);
}

void ShopUIController::OnBuyAmmoForItem(ShopItemInfoView& itemView, bool buyMax)
{
    const ShopItemInfoView& now = Record(itemView.name);
    if (now.hasAmmo && now.isPurchased && now.ammoToFull > 0)
    {
        const int count = buyMax ? now.ammoToFull : now.ammoClipSize;
        if (!Pay(now.ammoCurrencyName, int64_t{count} * now.ammoPrice, buyMax ? BuyType::BuyMaxAmmo : BuyType::BuyAmmo,
                 now))
            return;
        storageManager->ChangeItemCount(now.ammoName, count);
        gameStatisticsManager->SendEvent(GameStatisticsType::BuyAmmo, 1);
    }
    RefreshScreen(itemView.name);
}

void ShopUIController::OnOrderItem(ShopItemInfoView& itemView)
{
    const ShopItemInfoView& now = Record(itemView.name);
    if (!now.canOrder || !now.isPurchased || !Pay(now.orderCurrencyName, now.orderPrice, BuyType::OrderDelivery, now))
        return;
    vehicleDeliveryManager->OrderVehicle(now.name);
    RefreshScreen(itemView.name);
}

void ShopUIController::BuyItemAfterExchange()
{
    const std::optional<Purchase> purchase = std::exchange(waitingForExchange, std::nullopt);
    if (!purchase)
        return;
    ShopItemInfoView& item = Record(purchase->item);
    switch (purchase->type)
    {
    case BuyType::BuyItem:
        return OnBuyItem(item);
    case BuyType::BuyAmmo:
        return OnBuyAmmoForItem(item, false);
    case BuyType::OrderDelivery:
        return OnOrderItem(item);
    case BuyType::BuyMaxAmmo:
        return OnBuyAmmoForItem(item, true);
    }
}

void ShopUIController::CountPurchases(ShopCategory category, int count)
{
    static const std::map<ShopCategory, GameStatisticsType> statistics{
        {ShopCategory::Body, GameStatisticsType::BuyClothes},
        {ShopCategory::Head, GameStatisticsType::BuyClothes},
        {ShopCategory::Legs, GameStatisticsType::BuyClothes},
        {ShopCategory::Shoes, GameStatisticsType::BuyClothes},
        {ShopCategory::Accessory, GameStatisticsType::BuyClothes},
        {ShopCategory::Items, GameStatisticsType::BuyConsumables},
        {ShopCategory::Melee, GameStatisticsType::BuyWeapon},
        {ShopCategory::Pistols, GameStatisticsType::BuyWeapon},
        {ShopCategory::SubMachineGun, GameStatisticsType::BuyWeapon},
        {ShopCategory::MachineGun, GameStatisticsType::BuyWeapon},
        {ShopCategory::Rifle, GameStatisticsType::BuyWeapon},
        {ShopCategory::ShotGun, GameStatisticsType::BuyWeapon},
        {ShopCategory::Launcher, GameStatisticsType::BuyWeapon},
        {ShopCategory::SaleableVehicle, GameStatisticsType::BuyVehicles},
        {ShopCategory::Abilities, GameStatisticsType::BuyAbilities}};
    if (const auto found = statistics.find(category); found != statistics.end())
        gameStatisticsManager->SendEvent(found->second, count);
}

void ShopUIController::OnUnlockItem(ShopItemInfoView& itemView)
{
    storageManager->UnlockItem(itemView.name);
    RefreshScreen(itemView.name);
}

// Equipment

void ShopUIController::OnEquipItem(ShopItemInfoView& itemView)
{
    if (itemView.abilityEqiup)
    {
        abilityForEquip = databaseManager->FindInfo<AbilityInfo>(itemView.name);
        if (abilityForEquip)
            OpenSlotPanel();
        return;
    }
    if (!slotsManager->IsItemEquipped(itemView.name))
        slotsManager->EquipItem(itemView.name);
    RefreshScreen(itemView.name);
}

void ShopUIController::OnUnequipItem(ShopItemInfoView& itemView)
{
    slotsManager->UnequipItem(itemView.name);
    RefreshScreen(itemView.name);
}

void ShopUIController::OpenSlotPanel()
{
    std::vector<EquippedAbility> equipped;
    slotsManager->GetAllEqippedAbilities(equipped);
    shopView->OpenAbilityEquipPanel(equipped, abilityForEquip->isActiveAbility);
}

void ShopUIController::EquipAbilityInSlot(int slotIndex)
{
    if (!abilityForEquip)
        return;
    slotsManager->EquipAbilityInSlot(abilityForEquip->GetName(), slotIndex);
    RefreshScreen(abilityForEquip->GetName());
    OpenSlotPanel();
}

void ShopUIController::OnItemUpgradeButtonClick(ShopItemInfoView& itemView)
{
    if (auto* modsView = context->FindBean<IWeaponModsView>())
        modsView->Open(itemView.name);
}

// Discounts

void ShopUIController::DrawDiscounts()
{
    DateTime now;
    if (!timeManager->GetServerTime(now))
        return;
    constexpr int64_t millisecondsInDay = 86'400'000;
    std::vector<std::vector<const ShopItemInfo*>> lists;
    for (const ShopCategory category : shopView->GetActiveCategories())
        if (category != ShopCategory::Recommend && category != ShopCategory::Discount)
            lists.push_back(ListOf(category));
    records->discounts.Draw(now.ToUnixMilliseconds() / millisecondsInDay, lists);
}

void ShopUIController::OnDelayedServerTimeSync(const TimeManagerEventParams&)
{
    timeManager->RemoveListener<ServerTimeSyncEvent>(this, &ShopUIController::OnDelayedServerTimeSync,
                                                     EventContextType::Global);
    DrawDiscounts();
    shopView->UpdateCategoryDiscounts(GetDiscountedCategory());
    shopView->UpdateCategories();
    mainUIView->SetDiscountedItems(static_cast<int>(GetDiscountedItems(true).size()));
    isScreenOutdated = true;
}

void ShopUIController::SetFreePrice(std::string_view itemName)
{
    records->freeItem = itemName;
    isScreenOutdated = true;
}

std::vector<DiscountedItem> ShopUIController::GetDiscountedItems(bool onlyCanBuyMore)
{
    std::vector<DiscountedItem> result = records->discounts.All();
    if (onlyCanBuyMore)
        std::erase_if(result, [this](const DiscountedItem& item) { return !records->CanBuyMore(*item.item); });
    return result;
}

std::vector<ShopCategory> ShopUIController::GetDiscountedCategory()
{
    std::vector<ShopCategory> result;
    for (const DiscountedItem& item : GetDiscountedItems(true))
        if (std::ranges::find(result, item.item->shopCategory) == result.end())
            result.push_back(item.item->shopCategory);
    return result;
}
