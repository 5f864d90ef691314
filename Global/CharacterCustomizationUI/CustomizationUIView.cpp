#include "Common/PanelManager/BaseView.h"
#include "Common/ShopPreviewManager/FigureDisplay.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/TabGroup.h"
#include "Engine/Interface/Text.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/CharacterCustomizationUI/ICustomizationUIView.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"

// Lets the player choose who to be. It has no toolbar above it, and a way back of its own.
class CustomizationUIView final : public BaseView, public ICustomizationUIView, public IBackButtonListener
{
public:
    void Open() override
    {
        if (!controller->CustomizationNeeded())
            return controller->OpeningInterruption();
        tabs->Choose(0);
        BaseView::Open();
        menuToolbarView->Close();
    }
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    // The figure came in what the player wears now.
    void OnFocus() override
    {
        BaseView::OnFocus();
        ShowType(tabs->Chosen());
    }

    void SetButtonIcon(size_t index, Sprite* icon) override
    {
        if (index >= typeIcons.size())
            return;
        typeIcons[index]->SetSprite(icon);
        typeIcons[index]->Object().SetActive(icon);
    }

    void UpdateView(const PersTypeEntry& entry) override
    {
        if (ShopMannequin* mannequin = figure->Figure())
            mannequin->RedressToDefault(entry.type);
        typeTitle->SetText(localizationManager->Translate(entry.title));
        typeDescription->SetText(localizationManager->Translate(entry.description));
        for (int i = 0; i < std::ssize(typeIcons); ++i)
            typeIcons[i]->SetColour(i == tabs->Chosen() ? selectedButtonColor : defaultButtonColor);
    }

    void GoBack() { canvasManager->OpenView(GlobalView::Menu); }
    void BackButtonClicked(bool) override { GoBack(); }
    void ShowType(int index) { controller->OnTypeButtonClick(index); }
    void OnSelectButtonClick() { controller->OnSelectButtonClick(); }

    void Describe(Fields& fields) override
    {
        fields("tabs", tabs)("figure", figure)("typeTitle", typeTitle)("typeDescription", typeDescription);
        fields("typeIcons", typeIcons);
        fields("defaultButtonColor", defaultButtonColor)("selectedButtonColor", selectedButtonColor);
        fields.Operation("GoBack", &CustomizationUIView::GoBack);
        fields.Operation("ShowType", &CustomizationUIView::ShowType);
        fields.Operation("OnSelectButtonClick", &CustomizationUIView::OnSelectButtonClick);
    }

private:
    // Set by designers
    Ref<TabGroup> tabs;
    std::vector<Ref<SpriteImage>> typeIcons;           // on the tabs
    Colour defaultButtonColor{0.0f, 0.0f, 1.0f, 1.0f}; // of those
    Colour selectedButtonColor{1.0f, 0.0f, 0.0f, 1.0f};
    Ref<FigureDisplay> figure;
    Ref<Text> typeTitle;
    Ref<Text> typeDescription;

    Inject<ICustomizationUIController> controller;
    Inject<ILocalizationManager> localizationManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IMenuToolbarView> menuToolbarView;
};
static const ComponentClass<CustomizationUIView> componentClass{"CustomizationUIView", Singleton};
