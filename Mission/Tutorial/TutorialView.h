#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Tutorial/ITutorialView.h"

class TutorialView final : public Component, public ITutorialView
{
public:
    // One way to point at something.
    struct Pointer
    {
        TutorialPointerType pointerType = TutorialPointerType::Default;
        Ref<SceneObject> pointerPanel;       // shown while this one is used
        Ref<SpriteImage> pointerImage;       // laid around the element; may be none
        Ref<LayoutRect> placeForDescription; // the words stand beside it

        void Describe(Fields& fields)
        {
            fields("PointerType", pointerType)("PointerPanel", pointerPanel)("PointerImage", pointerImage);
            fields("PlaceForDescription", placeForDescription);
        }
    };

    void ToggleDescription(bool status) override;
    void TogglePointer(bool status) override;
    void SetPointerArea(Canvas& targetCanvas, LayoutRect& target, TutorialPointerType pointerType) override;
    void SetAreaDescription(std::string_view description) override
    {
        descriptionText->SetText(std::string(description));
    }
    void ToggleSkipTutorialButton(bool status) override { skipTutorialButton->SetActive(status); }
    void ToggleGameTutorialSkipButton(bool status) override { gameTutorialSkipButton->SetActive(status); }

    void Open() override { Object().SetActive(true); }
    void Close() override { Object().SetActive(false); }
    void OnFocus() override {}
    void OnFocusLost() override {}
    IUIController* GetCurrentController() const override { return nullptr; }
    SceneObject& GetSceneObject() const override { return Object(); }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool IsOverlapFocus() const override { return true; }
    bool IsActive() const override { return true; }
    void ResetInputCallers() override {}

    void LateFrame() override;
    void Describe(Fields& fields) override;

private:
    void SkipTutorialClick() { tutorialManager->SkipTutorial(); }
    void GameTutorialSkipClick() { tutorialManager->SkipGameTutorial(); }
    void PlacePointer();
    void PlaceDescription();

    // Set by designers
    std::vector<Pointer> pointers;
    Ref<LayoutRect> descriptionPanel;
    Ref<Text> descriptionText;
    Ref<LayoutRect> descriptionArrow; // from the words to what they are about
    Ref<SceneObject> skipTutorialButton;
    Ref<SceneObject> gameTutorialSkipButton;

    Inject<ITutorialManager> tutorialManager;

    const Pointer* currentPointer = nullptr; // one of the above
    Ref<LayoutRect> lastTargetTransform;
    Ref<Canvas> lastTargetCanvas;
};
