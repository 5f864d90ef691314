/*
 * Reports itself as a pop-up without a controller, and overrides Open with an empty body so that
 * the one from BaseView doesn't run.
 */
#include "Common/PanelManager/BaseView.h"
#include "Mission/SkillUIPanel/ISkillView.h"

// Does not open yet.
class StandinSkillView final : public BaseView, public ISkillView
{
public:
    void Open() override {}
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
};
static const ComponentClass<StandinSkillView> componentClass{"SkillView"};
