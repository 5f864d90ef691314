#include "Engine/Objects/ComponentClass.h"
#include "Mission/DailyTasksUIPanel/IDailyTaskView.h"

// There are no daily tasks, and nothing is shown.
class DailyTaskView final : public Component, public IDailyTaskView
{
public:
    int ActiveTaskCount() const override { return 0; }
    void Open() override {}
    void Close() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    IUIController* GetCurrentController() const override { return nullptr; }
    SceneObject& GetSceneObject() const override { return Object(); }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool IsOverlapFocus() const override { return false; }
    bool IsActive() const override { return false; }
    void ResetInputCallers() override {}
};
static const ComponentClass<DailyTaskView> componentClass{"DailyTaskView"};
