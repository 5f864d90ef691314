/*
 * Shows a pop-up that offers one weapon at a reduced price and passes its clicks on to the
 * controller. Opening it with an offer sets up the controller first, then fills the texts and
 * currency icons from the database and the controller, and opens the base view last, when
 * everything is in place. The picture of the offer and the button for adding currency are set
 * separately, through the view's interface.
 */
#include "Common/Database/IDatabaseManager.h"
#include "Common/Item/CurrencyInfo.h"
#include "Common/PanelManager/BaseView.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelUIController.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"

#include <fmt/format.h>

#include <stdexcept>

class WeaponTestOfferPanelView final : public BaseView, public IWeaponTestOfferPanelView, public IBackButtonListener
{
public:
    // Without an offer there is nothing to fill the panel with, so the plain way to open a view
    // fails with a logic_error.
    void Open() override { throw std::logic_error("Use method with WeaponOfferContainer parameter."); }
    void Open(const WeaponOfferContainer& weaponOffer) override;
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    void BackButtonClicked(bool) override { ExitButtonClick(); }

    void SetOfferSprite(Sprite* sprite) override { iapImage->SetSprite(sprite); }
    void ActivateAddCurrencyButton(bool active) override { addCurrencyButton->SetActive(active); }

    void BuyButtonClick()
    {
        // Only a purchase has to pass this check. Leaving and adding currency go straight to the
        // controller.
        if (IsAnswerMeant())
            controller->BuyButtonClick();
    }
    void ExitButtonClick() { controller->ExitButtonClick(); }
    void AddCurrencyButtonClick() { controller->AddCurrencyButtonClick(); }

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SpriteImage> iapImage;
    Ref<Text> oldPriceText;
    Ref<Text> newPriceText;
    Ref<Text> discountText;
    Ref<SceneObject> addCurrencyButton;
    std::vector<Ref<SpriteImage>> currencyImages;

    Inject<IWeaponTestOfferPanelUIController> controller;
    Inject<IDatabaseManager> databaseManager;
};
static const ComponentClass<WeaponTestOfferPanelView> componentClass{"WeaponTestOfferPanelView"};

void WeaponTestOfferPanelView::Describe(Fields& fields)
{
    fields("iapImage", iapImage)("oldPriceText", oldPriceText)("newPriceText", newPriceText);
    fields("discountText", discountText)("addCurrencyButton", addCurrencyButton)("currencyImages", currencyImages);
    fields.Operation("BuyButtonClick", &WeaponTestOfferPanelView::BuyButtonClick);
    fields.Operation("ExitButtonClick", &WeaponTestOfferPanelView::ExitButtonClick);
    fields.Operation("AddCurrencyButtonClick", &WeaponTestOfferPanelView::AddCurrencyButtonClick);
}

void WeaponTestOfferPanelView::Open(const WeaponOfferContainer& weaponOffer)
{
    // Has to come before GetPrice below, which takes no offer and so depends on the one handed
    // over here.
    controller->SetUp(weaponOffer);
    const auto& weapon = databaseManager->GetInfo<WeaponInfo>(weaponOffer.itemName);
    oldPriceText->SetText(std::to_string(weapon.currencyPrice));
    newPriceText->SetText(std::to_string(controller->GetPrice()));
    // The discount is a fraction, and a part of a percent is rounded up: 0.25 shows as 25, while
    // 0.125 gives 12.5 and shows as 13.
    discountText->SetText(fmt::format("- {}%\nOFF", static_cast<int>(std::ceil(weaponOffer.discount * 100.0f))));
    for (const Ref<SpriteImage>& image : currencyImages)
        image->SetSprite(databaseManager->GetInfo<CurrencyInfo>(weapon.currencyName).icon);
    BaseView::Open();
}
