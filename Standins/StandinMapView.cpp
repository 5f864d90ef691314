#include "Common/PanelManager/BaseView.h"
#include "Global/Map/IMapUIController.h"

// Nothing opens it yet.
class StandinMapView final : public BaseView, public IMapView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void ShowInfoPanel(const IBaseMapInfo&) override {}
    void CloseInfoPanel() override {}
    void SetAdsButtonStatus(bool) override {}
};
static const ComponentClass<StandinMapView> componentClass{"MapView"};
