#include "Bindero/Core/GlobalContext.h"
#include "Common/Cheat/ICheatView.h"
#include "Common/PanelManager/BaseView.h"
#include "Common/ShopPreviewManager/FigureDisplay.h"
#include "Engine/Device/Application.h"
#include "Global/Achievements/UI/IAchievementsView.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/CharacterCustomizationUI/ICustomizationUIView.h"
#include "Global/MainUIPanel/CounterDisplay.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/MenuUI/InfoUIPanel/IInfoView.h"
#include "Global/MenuUI/Options/IOptionsUIView.h"
#include "Global/Shop/IShopView.h"
#include "Global/Statistics/UI/IGameStatisticsView.h"
#include "Mission/DailyTasksUIPanel/IDailyTaskView.h"
#include "Mission/SkillUIPanel/ISkillView.h"

// The first screen of the menu, and the one that opens when the player pauses. All others are opened from here.
class MainUIView final : public BaseView, public IMainUIView, public IBackButtonListener
{
public:
    void Open() override;
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void AnimatePreviewModel(AnimationClip* clip, ShopPreviewAnimationType type) override
    {
        if (ShopMannequin* mannequin = figure->Figure())
            mannequin->Animate(clip, type);
    }
    void EnableShopButton(bool enable) override { shopButton->SetActive(enable); }
    void EnableMapButton(bool enable) override { mapButton->SetActive(enable); }
    void SetRewardsCount(int count) override { achievementsCounterDisplay->Setup(count); }
    void SetDiscountedItems(int count) override
    {
        shopCounterDisplay->Setup(count);
        saleImage->SetActive(count > 0);
    }
    void SetSkillPoints(int count) override { skillsCounterDisplay->Setup(count); }
    void SetDailyTaskCount(int count) override { dailyTasksCounterDisplay->Setup(count); }
    void ViewQuestButtons(bool hasQuest) override;
    void ContinueGameButtonClick() override { canvasManager->OpenSceneView(); }

    void BackButtonClicked(bool isSceneContext) override
    {
        if (isSceneContext)
            ContinueGameButtonClick();
        else
            ExitButtonClick();
    }

    void Describe(Fields& fields) override;

private:
    void ShopButtonClick() { shopView->Open(); }
    void SkillsButtonClick() { skillView->Open(); }
    void DailyTasksButtonClick() { dailyTaskView->Open(); }
    void CharacterButtonClick() { customizationUIView->Open(); }
    void SettingsButtonClick() { optionsUIView->Open(); }
    void AchievementsButtonClick() { OpenIfThere<IAchievementsView>(); }
    void StatisticButtonClick() { gameStatisticsView->Open(); }
    void InfoButtonClick() { infoView->Open(); }
    void MapButtonClick() { mapView->Open(); }
    void CheatsButtonClick() { OpenIfThere<ICheatView>(); }
    void ExitButtonClick() { controller->Exit(); }
    void AbortQuestButtonClick() { controller->AbortCurrentQuest(); }
    void RestartQuestButtonClick() { controller->RestartCurrentQuest(); }

    template <class T>
    static void OpenIfThere()
    {
        if (T* view = GlobalContext::Instance().FindBean<T>())
            view->Open();
    }

    // Set by designers
    Ref<SceneObject> saleImage;
    Ref<SceneObject> mapButton;
    Ref<SceneObject> shopButton;
    Ref<SceneObject> achievementsButton;
    Ref<SceneObject> cheatsButton;
    Ref<SceneObject> abortQuestButton;
    Ref<SceneObject> restartQuestButton;
    Ref<CounterDisplay> achievementsCounterDisplay;
    Ref<CounterDisplay> shopCounterDisplay;
    Ref<CounterDisplay> skillsCounterDisplay;
    Ref<CounterDisplay> dailyTasksCounterDisplay;
    Ref<FigureDisplay> figure;

    Inject<IMainUIController> controller;
    Inject<ICanvasManager> canvasManager;
    Inject<IMapView> mapView;
    Inject<IInfoView> infoView;
    Inject<IShopView> shopView;
    Inject<ISkillView> skillView;
    Inject<IDailyTaskView> dailyTaskView;
    Inject<ICustomizationUIView> customizationUIView;
    Inject<IOptionsUIView> optionsUIView;
    Inject<IGameStatisticsView> gameStatisticsView;
};
static const ComponentClass<MainUIView> componentClass{"MainUIView", Singleton};

void MainUIView::Describe(Fields& fields)
{
    fields("saleImage", saleImage)("mapButton", mapButton)("shopButton", shopButton)("cheatsButton", cheatsButton);
    fields("achievementsButton", achievementsButton);
    fields("abortQuestButton", abortQuestButton)("restartQuestButton", restartQuestButton);
    fields("achievementsCounterDisplay", achievementsCounterDisplay)("shopCounterDisplay", shopCounterDisplay);
    fields("skillsCounterDisplay", skillsCounterDisplay)("dailyTasksCounterDisplay", dailyTasksCounterDisplay);
    fields("figure", figure);
    fields.Operation("ContinueGameButtonClick", &MainUIView::ContinueGameButtonClick);
    fields.Operation("ShopButtonClick", &MainUIView::ShopButtonClick);
    fields.Operation("SkillsButtonClick", &MainUIView::SkillsButtonClick);
    fields.Operation("DailyTasksButtonClick", &MainUIView::DailyTasksButtonClick);
    fields.Operation("CharacterButtonClick", &MainUIView::CharacterButtonClick);
    fields.Operation("SettingsButtonClick", &MainUIView::SettingsButtonClick);
    fields.Operation("AchievementsButtonClick", &MainUIView::AchievementsButtonClick);
    fields.Operation("StatisticButtonClick", &MainUIView::StatisticButtonClick);
    fields.Operation("InfoButtonClick", &MainUIView::InfoButtonClick);
    fields.Operation("MapButtonClick", &MainUIView::MapButtonClick);
    fields.Operation("CheatsButtonClick", &MainUIView::CheatsButtonClick);
    fields.Operation("ExitButtonClick", &MainUIView::ExitButtonClick);
    fields.Operation("AbortQuestButtonClick", &MainUIView::AbortQuestButtonClick);
    fields.Operation("RestartQuestButtonClick", &MainUIView::RestartQuestButtonClick);
}

void MainUIView::Open()
{
    BaseView::Open();
    achievementsButton->SetActive(GlobalContext::Instance().FindBean<IAchievementsView>());
    SetDailyTaskCount(dailyTaskView->ActiveTaskCount());
    if (!Application::IsDevelopmentBuild())
        cheatsButton->SetActive(false);
}

void MainUIView::ViewQuestButtons(bool hasQuest)
{
    abortQuestButton->SetActive(hasQuest);
    restartQuestButton->SetActive(hasQuest);
}
