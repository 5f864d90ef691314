/*
 * Opens as an ordinary view but has no tabs of its own.
 */
#include "Common/PanelManager/BaseView.h"
#include "Global/IAP/IIAPView.h"

// Nothing opens it yet.
class StandinIAPView final : public BaseView, public IIAPView
{
public:
    using BaseView::Open;
    // The tab and flag are dropped. The using line keeps the inherited Open() visible beside this
    // overload.
    void Open(IAPViewTab, bool) override { Open(); }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void SetAdsStatus(bool) override {}
    // None even after Open or SwitchViewTab was given a tab.
    IAPViewTab GetOpenedViewTab() const override { return IAPViewTab::None; }
    void SwitchViewTab(IAPViewTab) override {}
};
static const ComponentClass<StandinIAPView> componentClass{"IAPView"};
