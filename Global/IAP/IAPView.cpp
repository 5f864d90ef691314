/*
 * Shows the window in which the player picks a currency and watches an advertisement for it.
 * Opening and changing tabs both end in SwitchViewTab, which remembers the tab, tells the
 * controller, marks the toolbar buttons and fills in the texts. The controller answers through
 * SetAdsStatus, and a click on the advertisement button goes back to it with the current tab.
 */
#include "Common/Database/ContentNames.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Global/IAP/IIAPView.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/Shop/CurrencyIcon.h"

#include <algorithm>

// A window with a tab for money and one for gems.
class IAPView final : public BaseView, public IIAPView
{
public:
    void Open() override { Open(IAPViewTab::Credits, false); }
    // The second argument is not used. If the window is already active only the tab changes, so
    // the controller gets no second OpenPanelEvent.
    void Open(IAPViewTab tab, bool) override
    {
        if (IsActive())
            return SwitchViewTab(tab);
        BaseView::Open();
        iapUIController->OpenPanelEvent();
        // The tab of the last visit is still stored. Without this reset, a window closed on Gems
        // and opened on Gems would return early from SwitchViewTab, and neither the toolbar nor
        // the advertisement status would be brought up to date.
        currentViewTab = IAPViewTab::None;
        SwitchViewTab(tab);
    }
    void Close() override
    {
        // The current tab is kept, so GetOpenedViewTab still gives the last one after closing.
        // Both toolbar marks go off, whichever was set.
        BaseView::Close();
        menuToolbarView->ChangeOpenMoneyIAPButton(false);
        menuToolbarView->ChangeOpenGemsIAPButton(false);
    }
    IUIController* GetCurrentController() const override { return iapUIController; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    IAPViewTab GetOpenedViewTab() const override { return currentViewTab; }
    void SwitchViewTab(IAPViewTab newViewTab) override
    {
        if (newViewTab == currentViewTab)
            return;
        // Stored before the controller is told, so that a call to GetOpenedViewTab from there
        // gives the new tab.
        currentViewTab = newViewTab;
        iapUIController->OnOpen(newViewTab);
        menuToolbarView->ChangeOpenMoneyIAPButton(newViewTab == IAPViewTab::Credits);
        menuToolbarView->ChangeOpenGemsIAPButton(newViewTab == IAPViewTab::Gems);
        SwitchTabs(newViewTab);
    }

    // Shows either the sand watch or the ready sign, not both, and lets the button be pressed only
    // with the latter.
    void SetAdsStatus(bool isReady) override
    {
        adsButton->SetInteractable(isReady);
        sandWatch->SetActive(!isReady);
        ready->SetActive(isReady);
    }

    void Describe(Fields& fields) override
    {
        fields("tabs", tabs)("helpText", helpText)("currencyIcon", currencyIcon)("currencyText", currencyText);
        fields("adsButton", adsButton)("sandWatch", sandWatch)("ready", ready);
        fields.Operation("AdsClick", &IAPView::ADSItemClick);
        fields.Operation("ShowMoney", &IAPView::ShowMoney);
        fields.Operation("ShowGems", &IAPView::ShowGems);
        fields.Operation("Close", &IAPView::Close);
    }

private:
    struct Tab
    {
        IAPViewTab tabType = IAPViewTab::Credits;
        Ref<SceneObject> chosen; // seen while it is open
        std::string helpMessage;

        void Describe(Fields& fields)
        {
            fields("tabType", tabType)("chosen", chosen)("helpMessage", helpMessage, ContentNames::Text);
        }
    };

    // The tab at the moment of the click decides the currency; changing tabs during the
    // advertisement has no effect on the payment.
    void ADSItemClick() { iapUIController->AdsClicked(currentViewTab); }
    void ShowMoney() { SwitchViewTab(IAPViewTab::Credits); }
    void ShowGems() { SwitchViewTab(IAPViewTab::Gems); }

    void SwitchTabs(IAPViewTab opened)
    {
        // Goes through the whole list, since the other tabs must lose their mark. The help text is
        // written only by the tab that matches; an empty translation hides its object.
        for (const Tab& tab : tabs)
        {
            tab.chosen->SetActive(tab.tabType == opened);
            if (tab.tabType != opened)
                continue;
            const std::string help = localizationManager->Translate(tab.helpMessage);
            helpText->Object().SetActive(!help.empty());
            helpText->SetText(help);
        }
        // Treats whatever isn't Gems as money, as the controller does when it pays. A change to
        // one needs the same change in the other.
        currencyIcon->Show(opened == IAPViewTab::Gems ? "Currency/Gems" : "Currency/Money");
        // The amounts come from the controller, so the window shows what will be paid: "+10" for
        // Gems, "+500" for Credits.
        const int amount =
            opened == IAPViewTab::Gems ? iapUIController->GetGemsForAds() : iapUIController->GetMoneyForAds();
        currencyText->SetText("+" + std::to_string(amount));
    }

    Inject<IIAPUIController> iapUIController;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMenuToolbarView> menuToolbarView;

    // Set by designers
    std::vector<Tab> tabs;
    Ref<Text> helpText;
    Ref<CurrencyIcon> currencyIcon;
    Ref<Text> currencyText;
    Ref<Button> adsButton;
    Ref<SceneObject> sandWatch; // while no advertisement is ready
    Ref<SceneObject> ready;

    // None before the first opening and for a moment within Open, so the first switch to a real
    // tab is not skipped.
    IAPViewTab currentViewTab = IAPViewTab::None;
};
static const ComponentClass<IAPView> componentClass{"IAPView"};
