/*
 * Ignores the calls that would show, hide or change the skateboard controls. It reports itself
 * inactive even after Open, so callers can't take it for the view in front.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/SkateboardUI/ISkateboardUIController.h"

// The controls on foot stay.
class StandinSkateboardView final : public Component, public ISkateboardView
{
public:
    void Open() override {}
    void Close() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    // There is no controller behind the view, so callers must expect null.
    IUIController* GetCurrentController() const override { return nullptr; }
    // A reference is due here, so the component's own object is given.
    SceneObject& GetSceneObject() const override { return Object(); }
    ViewType GetViewType() const override { return ViewType::Content; }
    bool IsOverlapFocus() const override { return false; }
    bool IsActive() const override { return false; }
    void ResetInputCallers() override {}
    void ToggleInteractButton(bool) override {}
    void SetInteractButtonSprite(Sprite*) override {}
    void CrossHairToggle(bool) override {}
    void MainShootButtonToggle(bool) override {}
};
static const ComponentClass<StandinSkateboardView> componentClass{"SkateboardView", Singleton};
