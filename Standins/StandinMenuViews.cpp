/*
 * Gives the shop, the map and the in-app purchases a view each that has no controller, counts as
 * content and ignores what it is told to show. Opening and closing are left to BaseView.
 */
#include "Common/PanelManager/BaseView.h"
#include "Global/IAP/IIAPView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/Shop/IShopView.h"

// Screens of the menu that nothing opens yet.

class StandinShopView final : public BaseView, public IShopView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
};
static const ComponentClass<StandinShopView> shopClass{"StandinShopView"};

class StandinMapView final : public BaseView, public IMapView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void ShowInfoPanel(const IBaseMapInfo&) override {}
    void CloseInfoPanel() override {}
    void SetAdsButtonStatus(bool) override {}
};
static const ComponentClass<StandinMapView> mapClass{"StandinMapView"};

class StandinIAPView final : public BaseView, public IIAPView
{
public:
    using BaseView::Open;
    // The overload declared here would hide the inherited Open() without arguments, so the using
    // declaration above brings it back for this call. Tab and flag are dropped, and
    // GetOpenedViewTab() answers None whichever tab was asked for.
    void Open(IAPViewTab, bool) override { Open(); }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void SetAdsStatus(bool) override {}
    IAPViewTab GetOpenedViewTab() const override { return IAPViewTab::None; }
    void SwitchViewTab(IAPViewTab) override {}
};
static const ComponentClass<StandinIAPView> iapClass{"StandinIAPView"};
