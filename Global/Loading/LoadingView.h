/*
 * A loading screen that is either open or closed, with isOpened as its own record of that. Open
 * and Close act only when this state changes and pass the change on to the injected controller,
 * while the setters write straight to the widgets that designers assign.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Loading/ILoadingView.h"

class RawImage;
class Slider;
class Text;

// Lies above all canvases, on one of its own, and no panel manager knows of it.
class LoadingView final : public Component, public ILoadingView
{
public:
    void SetHint(const std::string& text) override;
    void SetLoadingPercent(float percent) override;
    void SetContent(Texture* background, Texture* item, const std::string& itemName,
                    const std::string& itemDescription) override;
    void SetupSlider(float min, float max) override;

    void Open() override;
    void Close() override;
    void OnFocus() override {}
    void OnFocusLost() override {}
    IUIController* GetCurrentController() const override { return controller; }
    SceneObject& GetSceneObject() const override { return Object(); }
    ViewType GetViewType() const override { return ViewType::Content; }
    bool IsOverlapFocus() const override { return true; }
    bool IsActive() const override { return isOpened; }
    void ResetInputCallers() override {}

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> rootCanvas;
    Ref<RawImage> backgroundImage;
    Ref<RawImage> itemImage;
    Ref<SceneObject> backgroundItemImage; // the frame behind the item
    Ref<Slider> loadingSlder;
    Ref<Text> loadingPercentText;
    Ref<Text> hintText;
    Ref<Text> itemNameText;
    Ref<Text> itemDescriptionText;

    // Open and Close use it without a check, so it must be injected before either has work to do.
    Inject<ILoadingUIController> controller;

    // Makes a second Open or Close in a row do nothing, so the controller hears of each change
    // once.
    bool isOpened = false;
};
