#include "Common/PanelManager/BaseView.h"
#include "Global/Shop/IShopView.h"

// Nothing opens it yet.
class StandinShopView final : public BaseView, public IShopView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
};
static const ComponentClass<StandinShopView> componentClass{"ShopView"};
