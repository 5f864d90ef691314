#include "Common/PanelManager/BaseView.h"
#include "Mission/SelfieUI/ISelfieStickUIController.h"

// The controls of a player who takes a picture of himself.
class SelfieStickView final : public BaseView, public ISelfieStickView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

private:
    Inject<ISelfieStickUIController> controller;
};
static const ComponentClass<SelfieStickView> componentClass{"SelfieStickView"};
