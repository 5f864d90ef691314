/*
 * Shows the toolbar in one of two forms and turns its button clicks into calls on other views and
 * services. Open picks the form, SwitchToolbarType shows the matching buttons, and currentType
 * keeps the choice for GoBack and SetGoToMenuButtonStatus. Clicks about a quest go through the
 * controller, while the canvas manager changes the screen. The music is started by LateFrame
 * rather than by Open, and stopped by Close.
 */
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/SpriteImage.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/IAP/IIAPView.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/MenuUIToolbar/IMenuToolbarController.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/MenuUIToolbar/ISocialLoginManager.h"
#include "Global/Sound/ISoundManager.h"

#include <utility>

// The bar above every screen of the menu: the ways back, and what the player can spend. Music plays while it is open.
class MenuToolbarView final : public BaseView, public IMenuToolbarView, public IBackButtonListener
{
public:
    // On a bar that is open for quest preparation this brings back the default buttons, since
    // Open(type) returns early just for the same type.
    void Open() override { Open(ToolbarType::Default); }
    void Open(ToolbarType type) override;
    void Close() override;
    void LateFrame() override;
    IUIController* GetCurrentController() const override { return menuToolbarController; }
    ViewType GetViewType() const override { return ViewType::Toolbar; }

    void GoBack() override;
    void SetGoToMenuButtonStatus(bool status) override;
    void ChangeOpenMoneyIAPButton(bool isOpened) override { ShowTab(*moneyIAPImage, isOpened); }
    void ChangeOpenGemsIAPButton(bool isOpened) override { ShowTab(*gemsIAPImage, isOpened); }
    void SetSocialLoginButtonStatus(bool status) override { socialLoginButton->SetActive(status); }
    void SetQuestManager(IQuestManager& questManager) override { menuToolbarController->SetQuestManager(questManager); }
    void BackButtonClicked(bool) override { GoBack(); }

    void PlayButtonClick() { canvasManager->OpenSceneView(); }
    void GoToMenuButtonClick() { menuUIView->Open(); }
    void AddMoneyButtonClick() { iapView->Open(IAPViewTab::Credits); }
    void AddGemsButtonClick() { iapView->Open(IAPViewTab::Gems); }
    void SocialLogin() { socialLoginManager->LogIn(); }
    void ReadyButtonClicked();
    void CancelButtonClicked();

    void Describe(Fields& fields) override;

private:
    void SwitchToolbarType(ToolbarType type);
    void ShowTab(SpriteImage& image, bool isOpened) const
    {
        image.SetSprite(isOpened ? openedIAPViewSprite : closedIAPViewSprite);
    }

    // Set by designers
    Sprite* openedIAPViewSprite = nullptr;
    Sprite* closedIAPViewSprite = nullptr;
    Ref<SpriteImage> moneyIAPImage;
    Ref<SpriteImage> gemsIAPImage;
    Ref<SceneObject> continueButton;
    Ref<SceneObject> goToMenuButton;
    Ref<SceneObject> socialLoginButton;
    Ref<SceneObject> readyButton;
    Ref<SceneObject> cancelButton;

    Inject<IIAPView> iapView;
    Inject<ICanvasManager> canvasManager;
    Inject<IMainUIView> menuUIView;
    Inject<ISoundManager> soundManager;
    Inject<ISocialLoginManager> socialLoginManager;
    Inject<IMenuToolbarController> menuToolbarController;

    int musicID = 0; // 0 for none
    // Keeps its value after Close, but opening an inactive bar sets it anew.
    ToolbarType currentType = ToolbarType::Default;
};
static const ComponentClass<MenuToolbarView> componentClass{"MenuToolbarView", Singleton};

void MenuToolbarView::Describe(Fields& fields)
{
    fields("openedIAPViewSprite", openedIAPViewSprite)("closedIAPViewSprite", closedIAPViewSprite);
    fields("moneyIAPImage", moneyIAPImage)("gemsIAPImage", gemsIAPImage);
    fields("continueButton", continueButton)("goToMenuButton", goToMenuButton)("socialLoginButton", socialLoginButton);
    fields("readyButton", readyButton)("cancelButton", cancelButton);
    fields.Operation("PlayButtonClick", &MenuToolbarView::PlayButtonClick);
    fields.Operation("GoToMenuButtonClick", &MenuToolbarView::GoToMenuButtonClick);
    fields.Operation("AddMoneyButtonClick", &MenuToolbarView::AddMoneyButtonClick);
    fields.Operation("AddGemsButtonClick", &MenuToolbarView::AddGemsButtonClick);
    // A second name for the same method, so it opens the gems tab too.
    fields.Operation("WatchAdsButtonClick", &MenuToolbarView::AddGemsButtonClick);
    fields.Operation("SocialLogin", &MenuToolbarView::SocialLogin);
    fields.Operation("ReadyButtonClicked", &MenuToolbarView::ReadyButtonClicked);
    fields.Operation("CancelButtonClicked", &MenuToolbarView::CancelButtonClicked);
}

void MenuToolbarView::Open(ToolbarType type)
{
    // An inactive bar is set up even when the type equals currentType. An active one of the same
    // type is left alone, so a button hidden by SetGoToMenuButtonStatus stays hidden.
    if (!IsActive())
        BaseView::Open();
    else if (type == currentType)
        return;
    SwitchToolbarType(type);
}

// The first start and the metro open the bar and close it at once.
void MenuToolbarView::LateFrame()
{
    // A nonzero id keeps later frames from starting the track a second time.
    if (musicID == 0)
        musicID = soundManager->Play("Music/MenuMusic", 1.0f);
}

void MenuToolbarView::Close()
{
    BaseView::Close();
    // The id is cleared in the same step, so that LateFrame can start the music again after the
    // next Open. Stop gets 0 when no music was started.
    soundManager->Stop(std::exchange(musicID, 0));
}

// Shows either ready and cancel or continue and go to menu, never a mix of both pairs.
void MenuToolbarView::SwitchToolbarType(ToolbarType type)
{
    const bool isPreparation = type == ToolbarType::QuestPreparation;
    continueButton->SetActive(!isPreparation);
    goToMenuButton->SetActive(!isPreparation);
    readyButton->SetActive(isPreparation);
    cancelButton->SetActive(isPreparation);
    currentType = type;
}

void MenuToolbarView::GoBack()
{
    // Going back while preparing a quest counts as cancelling: the quest is reset and the scene
    // view opens instead of the menu.
    if (currentType == ToolbarType::QuestPreparation)
        CancelButtonClicked();
    else
        canvasManager->OpenView(GlobalView::Menu);
}

void MenuToolbarView::SetGoToMenuButtonStatus(bool status)
{
    // During quest preparation even a status of true leaves the button hidden. The status is not
    // stored: the next switch to Default shows the button whatever was asked here.
    goToMenuButton->SetActive(status && currentType == ToolbarType::Default);
}

void MenuToolbarView::ReadyButtonClicked()
{
    // The screen changes before the quest starts, the reverse of the order in CancelButtonClicked.
    canvasManager->OpenSceneView();
    menuToolbarController->OnReadyButtonClicked();
}

void MenuToolbarView::CancelButtonClicked()
{
    menuToolbarController->OnCancelButtonClicked();
    canvasManager->OpenSceneView();
}
