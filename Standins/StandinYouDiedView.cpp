/*
 * Provides a pop-up view that has no controller and adds no behaviour of its own to BaseView.
 */
#include "Common/PanelManager/BaseView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

class StandinYouDiedView final : public BaseView, public IYouDiedView
{
public:
    // Callers must allow for null here.
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
};
static const ComponentClass<StandinYouDiedView> componentClass{"YouDiedView"};
