#include "Common/PanelManager/BaseView.h"
#include "Mission/CutsceneUI/ICutsceneView.h"

// An empty screen, with a button to end the cutscene where that is allowed.
class CutsceneView final : public BaseView, public ICutsceneView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void Open() override
    {
        BaseView::Open();
        skipAction = nullptr;
        skipButton->SetActive(false);
    }

    void ActivateSkipButton(std::function<void()> onButtonClick) override
    {
        if (skipButton->IsActive())
            return;
        skipAction = std::move(onButtonClick);
        skipButton->SetActive(true);
    }

    void Describe(Fields& fields) override
    {
        fields("skipButton", skipButton);
        fields.Operation("Skip", &CutsceneView::Skip);
    }

private:
    void Skip()
    {
        if (const auto action = skipAction)
            action();
    }

    Ref<SceneObject> skipButton; // set by designers
    std::function<void()> skipAction;
};
static const ComponentClass<CutsceneView> componentClass{"CutsceneView"};
