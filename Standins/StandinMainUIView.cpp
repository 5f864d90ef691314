/*
 * Runs the main menu: it fills two dropdowns and a slider from the managers and passes the
 * player's choices back to them. PostResolved fills the lists and then attaches the handlers; Open
 * refreshes the battery slider each time. Choosing a language also rebuilds the quality names, as
 * they are translated. Continue and back lead into the scene or to the question about quitting.
 */
#include "Common/PanelManager/BaseView.h"
#include "Common/YesNo/ConfigCreator.h"
#include "Engine/Device/Application.h"
#include "Engine/Interface/Dropdown.h"
#include "Engine/Interface/Slider.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"

#include <algorithm>

// The menu until there is more in it: play, language, quality and the battery saver.
class StandinMainUIView final : public BaseView, public IMainUIView, public IBackButtonListener
{
public:
    using PostResolveDependency = Types<ILocalizationManager, IQualityManager>;

    // Both lists are read from the managers named in PostResolveDependency. The handlers are
    // attached after filling, so setting the initial values cannot be taken for a choice by the
    // player.
    void PostResolved() override
    {
        BaseView::PostResolved();
        FillLanguages();
        FillQualities();
        languages->onChanged.Add({this, &StandinMainUIView::OnLanguageChosen});
        qualities->onChanged.Add({this, &StandinMainUIView::OnQualityChosen});
        batterySaver->onChanged.Add({this, &StandinMainUIView::OnBatterySaverSwitched});
    }
    // Reads the saved flag anew on every opening, and a missing entry counts as off. The slider
    // serves as a switch: true becomes 1, false 0.
    void Open() override
    {
        BaseView::Open();
        // It is also switched on during play.
        batterySaver->SetValue(preferenceManager->LoadValue("BatterSaverOnKey", false) ? 1.0f : 0.0f);
    }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void ContinueGameButtonClick() override { canvasManager->OpenSceneView(); }
    void ExitButtonClick()
    {
        // Only "YES" has an action; "NO" gets a null callback. The lambda captures this view, so
        // the view must still exist when the question is answered.
        yesNoView->OpenWithSpecificConfig(ConfigCreator::CreateConfig(
            "YES", [this] { SaveAndQuit(); }, false, "NO", nullptr, true, "DO YOU WANT TO QUIT?"));
    }
    void BackButtonClicked(bool isSceneContext) override
    {
        // Back from a running scene returns to it, otherwise it asks about quitting.
        if (isSceneContext)
            ContinueGameButtonClick();
        else
            ExitButtonClick();
    }

    void Describe(Fields& fields) override
    {
        fields("languages", languages)("qualities", qualities)("batterySaver", batterySaver);
        fields.Operation("ContinueGameButtonClick", &StandinMainUIView::ContinueGameButtonClick);
        fields.Operation("ExitButtonClick", &StandinMainUIView::ExitButtonClick);
    }

    void ActivateSaleImage(bool) override {}
    void DressPreviewModel(const std::vector<const ClothesInfo*>&) override {}
    void AnimatePreviewModel(AnimationClip*, ShopPreviewAnimationType) override {}
    void EnableShopButton(bool) override {}
    void EnableMapButton(bool) override {}
    void SetRewardsCount(int) override {}
    void SetDiscountedItems(int) override {}
    void SetSkillPoints(int) override {}
    void SetDailyTaskCount(int) override {}
    void ViewQuestButtons(bool) override {}

private:
    // Called once, from PostResolved, so it adds options without clearing the old ones.
    void FillLanguages()
    {
        const std::vector<LanguageType> available = localizationManager->GetAvaibleLanguages();
        std::vector<std::string> names;
        for (const LanguageType language : available)
            names.push_back(localizationManager->GetLanguageName(language));
        languages->AddOptions(names);
        const auto current = std::ranges::find(available, localizationManager->GetCurrentLanguageType());
        // The dropdown works with positions in the list: if the current language is the second one
        // available, the value is 1. OnLanguageChosen turns the position back into a language, so
        // both must use the same order.
        languages->SetValue(static_cast<int>(current - available.begin()));
    }

    void FillQualities()
    {
        std::vector<std::string> names;
        for (const std::string& key : qualityManager->GetAvailableConfigsName())
            names.push_back(localizationManager->Translate(key));
        // This runs again after each change of language. Without clearing, the new names would be
        // added below those in the former language.
        qualities->ClearOptions();
        qualities->AddOptions(names);
        // Names are added in the order of the manager's configs, so the position can serve as the
        // config index, here and in OnQualityChosen.
        qualities->SetValue(qualityManager->GetCurrentConfigIndex());
    }

    void OnLanguageChosen(int index)
    {
        // The list is fetched again and indexed with at, which throws if the position lies outside
        // it.
        localizationManager->ChangeLanguage(localizationManager->GetAvaibleLanguages().at(index));
        // Must follow the change of language, or the names would be translated into the former
        // one.
        FillQualities();
    }
    void OnQualityChosen(int index) { qualityManager->SetConfig(index); }
    // Only the full value switches it on: 1.0 does, 0.5 does not.
    void OnBatterySaverSwitched(float value) { qualityManager->SetBatterySaverMode(value >= 1.0f); }

    void SaveAndQuit()
    {
        // Saving comes first, since nothing after Quit can be counted on to run.
        preferenceManager->EmergencySave();
        Application::Quit();
    }

    // Assigned through Describe; PostResolved already uses these three, so they have to be set by
    // then.
    Ref<Dropdown> languages;
    Ref<Dropdown> qualities;
    Ref<Slider> batterySaver;

    Inject<ICanvasManager> canvasManager;
    Inject<IYesNoView> yesNoView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IQualityManager> qualityManager;
    Inject<IPreferenceManager> preferenceManager;
};
static const ComponentClass<StandinMainUIView> componentClass{"MainUIView"};
