#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/Inject.h"
#include "Common/Database/ContentNames.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Map/IMapManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Common/ShopPreviewManager/ShopPreviewAnimationInfo.h"
#include "Common/YesNo/ConfigCreator.h"
#include "Engine/Device/Application.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Achievements/UI/IAchievementsView.h"
#include "Global/DailyRewards/IDailyRewardView.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/QuestManager/IQuestManager.h"

// What the first screen of the menu shows and asks.
class MainUIController final : public BaseUIController, public IMainUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<IDatabaseManager>;

    void PostResolved() override;
    void OnOpen() override;
    void OnClose() override;
    void OnFocus() override;
    void Frame() override;

    void Exit() override;
    void SetQuestManager(IQuestManager& newQuestManager) override { questManager = &newQuestManager; }
    void RestartCurrentQuest() override { AskAboutQuest("RESTART", "RestartQuest", true); }
    void AbortCurrentQuest() override { AskAboutQuest("ABORT", "AbortQuest", false); }
    void Describe(Fields& fields) override
    {
        fields("availableAnimations", availableAnimations, ContentNames::ShopPreviewAnimation);
    }

private:
    static constexpr double TimeBetweenAnimations = 10.0; // seconds

    void StrikePose();
    void OfferDailyReward();
    void SaveAndQuit();
    void AskAboutQuest(std::string_view yesText, std::string_view question, bool needRestart);
    void EndQuest(bool needRestart);

    std::vector<std::string> availableAnimations; // poses of the figure, set by designers

    Inject<IDatabaseManager> databaseManager;
    Inject<IMainUIView> mainUIView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IMapManager> mapManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IYesNoView> yesNoView;
    Inject<IStorageManager> storageManager;
    Inject<IShopUIController> shopUiController;
    Inject<IPanelManager> panelManager;

    std::vector<const ShopPreviewAnimationInfo*> previewAnimations;
    double lastAnimateTime = 0.0;
    Ref<IQuestManager> questManager; // of the mission
};
static const ComponentClass<MainUIController> componentClass{"MainUIController", Singleton};

void MainUIController::PostResolved()
{
    previewAnimations = databaseManager->FindInfos<ShopPreviewAnimationInfo>(availableAnimations);
}

void MainUIController::OnOpen()
{
    BaseUIController::OnOpen();
    menuToolbarView->SetGoToMenuButtonStatus(false);
    mainUIView->EnableShopButton(preferenceManager->LoadValue(TutorialIsPassedKey, false));
    mainUIView->EnableMapButton(mapManager->IsHaveMap());
    mainUIView->ViewQuestButtons(questManager && questManager->HasQuest());
}

void MainUIController::OnClose()
{
    BaseUIController::OnClose();
    menuToolbarView->SetGoToMenuButtonStatus(true);
}

// When it opens, and after each pop-up: that may have been a reward.
void MainUIController::OnFocus()
{
    mainUIView->SetSkillPoints(storageManager->SkillPoints());
    const auto* achievements = GlobalContext::Instance().FindBean<IAchievementUIController>();
    mainUIView->SetRewardsCount(achievements ? achievements->AllowRewardsCount() : 0);
    mainUIView->SetDiscountedItems(static_cast<int>(shopUiController->GetDiscountedItems(true).size()));
}

void MainUIController::Frame()
{
    if (!IsOpened())
        return;
    StrikePose();
    OfferDailyReward();
}

void MainUIController::StrikePose()
{
    if (previewAnimations.empty() || Time::UnscaledNow() - lastAnimateTime < TimeBetweenAnimations)
        return;
    lastAnimateTime = Time::UnscaledNow();
    const int index = Random::Range(0, static_cast<int>(previewAnimations.size()));
    mainUIView->AnimatePreviewModel(previewAnimations[index]->animation, previewAnimations[index]->animationType);
}

// The game may run for days: whoever leaves it only puts it into the background.
void MainUIController::OfferDailyReward()
{
    if (panelManager->IsHaveOpenedPopup())
        return;
    if (auto* view = GlobalContext::Instance().FindBean<IDailyRewardView>())
        view->Open();
}

// Leaving the game, and the running quest

void MainUIController::Exit()
{
    yesNoView->OpenWithSpecificConfig(ConfigCreator::CreateConfig(
        "YES", [this] { SaveAndQuit(); }, false, "NO", nullptr, true, "DO YOU WANT TO QUIT?"));
}

void MainUIController::SaveAndQuit()
{
    preferenceManager->EmergencySave();
    Application::Quit();
}

void MainUIController::AskAboutQuest(std::string_view yesText, std::string_view question, bool needRestart)
{
    yesNoView->OpenWithSpecificConfig(ConfigCreator::CreateConfig(
        yesText, [this, needRestart] { EndQuest(needRestart); }, false, "NO", nullptr, true, question));
}

void MainUIController::EndQuest(bool needRestart)
{
    if (!questManager)
        return;
    mainUIView->ContinueGameButtonClick();
    questManager->AbortCurrentQuest(needRestart);
}
