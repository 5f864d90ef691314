#include "Common/PanelManager/BaseView.h"
#include "Common/YesNo/ConfigCreator.h"
#include "Engine/Device/Application.h"
#include "Engine/Interface/Dropdown.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"

#include <algorithm>

// The menu until there is more in it: play, language and quality.
class StandinMainUIView final : public BaseView, public IMainUIView, public IBackButtonListener
{
public:
    using PostResolveDependency = Types<ILocalizationManager, IQualityManager>;

    void PostResolved() override
    {
        BaseView::PostResolved();
        FillLanguages();
        FillQualities();
        languages->onChanged.Add({this, &StandinMainUIView::OnLanguageChosen});
        qualities->onChanged.Add({this, &StandinMainUIView::OnQualityChosen});
    }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void ContinueGameButtonClick() override { canvasManager->OpenSceneView(); }
    void ExitButtonClick()
    {
        yesNoView->OpenWithSpecificConfig(ConfigCreator::CreateConfig(
            "YES", [this] { SaveAndQuit(); }, false, "NO", nullptr, true, "DO YOU WANT TO QUIT?"));
    }
    void BackButtonClicked(bool isSceneContext) override
    {
        if (isSceneContext)
            ContinueGameButtonClick();
        else
            ExitButtonClick();
    }

    void Describe(Fields& fields) override
    {
        fields("languages", languages)("qualities", qualities);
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
    void FillLanguages()
    {
        const std::vector<LanguageType> available = localizationManager->GetAvaibleLanguages();
        std::vector<std::string> names;
        for (const LanguageType language : available)
            names.push_back(localizationManager->GetLanguageName(language));
        languages->AddOptions(names);
        const auto current = std::ranges::find(available, localizationManager->GetCurrentLanguageType());
        languages->SetValue(static_cast<int>(current - available.begin()));
    }

    void FillQualities()
    {
        std::vector<std::string> names;
        for (const std::string& key : qualityManager->GetAvailableConfigsName())
            names.push_back(localizationManager->Translate(key));
        qualities->ClearOptions();
        qualities->AddOptions(names);
        qualities->SetValue(qualityManager->GetCurrentConfigIndex());
    }

    void OnLanguageChosen(int index)
    {
        localizationManager->ChangeLanguage(localizationManager->GetAvaibleLanguages().at(index));
        FillQualities();
    }
    void OnQualityChosen(int index) { qualityManager->SetConfig(index); }

    void SaveAndQuit()
    {
        preferenceManager->EmergencySave();
        Application::Quit();
    }

    Ref<Dropdown> languages;
    Ref<Dropdown> qualities;

    Inject<ICanvasManager> canvasManager;
    Inject<IYesNoView> yesNoView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IQualityManager> qualityManager;
    Inject<IPreferenceManager> preferenceManager;
};
static const ComponentClass<StandinMainUIView> componentClass{"StandinMainUIView"};
