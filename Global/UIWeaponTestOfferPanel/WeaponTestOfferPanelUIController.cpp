#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Common/YesNo/ConfigCreator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/IAP/IIAPView.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelUIController.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"
#include "Global/UIWeaponTestOfferPanel/OfferPrice.h"

// Sells a weapon that the player tried in a quest, for less than the shop does. The game stands still meanwhile.
class WeaponTestOfferPanelUIController final : public BaseUIController,
                                               public IWeaponTestOfferPanelUIController,
                                               public IPostResolved,
                                               public ITimeScaleChanger
{
public:
    using PostResolveDependency = Types<IStorageManager>;

    void PostResolved() override
    {
        storageManager->AddListener<StorageChangeCountEvent>(this, &WeaponTestOfferPanelUIController::OnCountChanged);
    }
    void SetUp(const WeaponOfferContainer& weaponOffer) override;
    void OnOpen() override;
    void OnClose() override;
    int GetPrice() const override { return discountedPrice; }
    void BuyButtonClick() override;
    void ExitButtonClick() override;
    void AddCurrencyButtonClick() override;

private:
    bool IsInGems() const { return offeredWeapon->currencyName == "Currency/Gems"; }
    bool IsShort() const { return storageManager->GetItemCount(offeredWeapon->currencyName) < discountedPrice; }
    void OnCountChanged(const StorageEventParametrs&)
    {
        if (!offeredWeapon)
            return;
        if (storageManager->IsItemBought(offeredWeapon->GetName()))
            weaponTestOfferPanelView->Close(); // the player got it in the menu
        else
            weaponTestOfferPanelView->ActivateAddCurrencyButton(IsShort());
    }

    Inject<IWeaponTestOfferPanelView> weaponTestOfferPanelView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IYesNoView> yesNoView;
    Inject<IDatabaseManager> database;
    Inject<IStorageManager> storageManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IIAPView> iapView;
    Inject<IShopUIController> shopUIController;

    const WeaponInfo* offeredWeapon = nullptr; // while the offer stands
    int discountedPrice = 0;
};
static const ComponentClass<WeaponTestOfferPanelUIController> componentClass{"WeaponTestOfferPanelUIController",
                                                                             Singleton};

void WeaponTestOfferPanelUIController::SetUp(const WeaponOfferContainer& weaponOffer)
{
    offeredWeapon = &database->GetInfo<WeaponInfo>(weaponOffer.itemName);
    discountedPrice = OfferPrice(offeredWeapon->currencyPrice, weaponOffer.discount, IsInGems());
}

void WeaponTestOfferPanelUIController::OnOpen()
{
    BaseUIController::OnOpen();
    if (!offeredWeapon || storageManager->IsItemBought(offeredWeapon->GetName()))
        return weaponTestOfferPanelView->Close();
    timeScaleManager->Pause(*this);
    weaponTestOfferPanelView->ActivateAddCurrencyButton(IsShort());
    weaponTestOfferPanelView->SetOfferSprite(offeredWeapon->icon);
}

void WeaponTestOfferPanelUIController::OnClose()
{
    BaseUIController::OnClose();
    timeScaleManager->Resume(*this);
    offeredWeapon = nullptr;
    discountedPrice = 0;
}

void WeaponTestOfferPanelUIController::BuyButtonClick()
{
    if (!offeredWeapon)
        return;
    if (IsShort())
        return AddCurrencyButtonClick();
    const WeaponInfo& weapon = *offeredWeapon;
    const int price = discountedPrice;
    weaponTestOfferPanelView->Close();
    storageManager->ChangeItemCount(weapon.currencyName, -price);
    shopUIController->Own(weapon.GetName());
}

void WeaponTestOfferPanelUIController::ExitButtonClick()
{
    yesNoView->OpenWithSpecificConfig(ConfigCreator::CreateConfig(
        "BUY", [this] { BuyButtonClick(); }, true, "NO", [this] { weaponTestOfferPanelView->Close(); }, false,
        "WeaponTestOfferPanel/Warning"));
}

// The window belongs to the menu. Who goes back to the game finds the offer there.
void WeaponTestOfferPanelUIController::AddCurrencyButtonClick()
{
    const IAPViewTab tab = IsInGems() ? IAPViewTab::Gems : IAPViewTab::Credits;
    canvasManager->OpenGlobalView(GlobalView::Menu);
    iapView->Open(tab);
}
