/*
 * Fills, shows and hides the loading screen. Open first empties the content through the same
 * setters that callers use later, then switches the canvas on and tells the controller. Close
 * switches the canvas off and tells the controller, but leaves the content as it is.
 */
#include "Global/Loading/LoadingView.h"

#include "Engine/Interface/RawImage.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"
#include "Engine/Maths/Scalar.h"

#include <fmt/format.h>

static const ComponentClass<LoadingView> componentClass{"LoadingView", Singleton};

void LoadingView::Describe(Fields& fields)
{
    fields("rootCanvas", rootCanvas)("backgroundImage", backgroundImage);
    fields("itemImage", itemImage)("backgroundItemImage", backgroundItemImage);
    fields("itemNameText", itemNameText)("itemDescriptionText", itemDescriptionText);
    fields("loadingSlder", loadingSlder)("loadingPercentText", loadingPercentText)("hintText", hintText);
}

void LoadingView::Open()
{
    if (isOpened)
        return;
    // Cleared before the canvas is switched on, so what the last loading left behind is not seen
    // again.
    SetLoadingPercent(0.0f);
    SetHint("");
    SetContent(nullptr, nullptr, "", "");
    rootCanvas->SetActive(true);
    // Set before the controller is told, so IsActive already answers true inside OnOpen.
    isOpened = true;
    controller->OnOpen();
}

void LoadingView::Close()
{
    if (!isOpened)
        return;
    rootCanvas->SetActive(false);
    isOpened = false;
    controller->OnClose();
}

namespace
{
void ShowText(Text& widget, const std::string& text)
{
    widget.Object().SetActive(!text.empty());
    widget.SetText(text);
}
}

void LoadingView::SetHint(const std::string& text)
{
    ShowText(*hintText, text);
}

void LoadingView::SetLoadingPercent(float percent)
{
    loadingSlder->SetValue(percent);
    // Only the label is rounded: 42.6 goes to the slider as it is and reads "43%".
    loadingPercentText->SetText(fmt::format("{}%", RoundToInt(percent)));
}

void LoadingView::SetContent(Texture* background, Texture* item, const std::string& itemName,
                             const std::string& itemDescription)
{
    backgroundImage->SetTexture(background);
    backgroundImage->SetColour(background ? Colour::White : Colour::Black);
    backgroundItemImage->SetActive(item);
    itemImage->Object().SetActive(item);
    itemImage->SetTexture(item);
    ShowText(*itemDescriptionText, itemDescription);
    ShowText(*itemNameText, itemName);
}

// The label prints its number whatever the range, so the two agree when the range is 0 to 100.
void LoadingView::SetupSlider(float min, float max)
{
    loadingSlder->SetMin(min);
    loadingSlder->SetMax(max);
}
