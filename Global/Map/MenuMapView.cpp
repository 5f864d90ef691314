#include "Common/Map/IBaseMapInfo.h"
#include "Common/PanelManager/BaseView.h"
#include "Common/RewardUI/RewardItemView.h"
#include "Common/Texts/Texts.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Picture/Sprite.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/TimeManager/ITimeManager.h"

#include <fmt/format.h>

#include <array>
#include <stdexcept>

namespace
{
// A group of marks that can be hidden.
struct SortButton
{
    Ref<Button> button;
    IconSortButtonType type = IconSortButtonType::AllQuests;
    Sprite* activeSprite = nullptr;
    Sprite* disableSprite = nullptr;
    Ref<SpriteImage> icon; // may be none
    Colour activeIconColor = Colour::White;
    Colour disableIconColor{0.0f, 0.0f, 0.0f, 1.0f};
    bool isActive = true;

    void Show() const
    {
        button->Object().Get<SpriteImage>()->SetSprite(isActive ? activeSprite : disableSprite);
        if (icon)
            icon->SetColour(isActive ? activeIconColor : disableIconColor);
    }
    void Describe(Fields& fields)
    {
        fields("button", button)("type", type)("activeSprite", activeSprite)("disableSprite", disableSprite);
        fields("icon", icon)("activeIconColor", activeIconColor)("disableIconColor", disableIconColor);
    }
};
}

// The map over the whole screen. A panel tells about the mark that was tapped, or about the running quest.
class MenuMapView final : public BaseView, public IMapView, public IBackButtonListener
{
public:
    void PostResolved() override;
    void Open() override;
    void Close() override;
    IUIController* GetCurrentController() const override { return mapUIController; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void Frame() override;

    void ShowInfoPanel(const IBaseMapInfo& info) override;
    void CloseInfoPanel() override;
    void SetAdsButtonStatus(bool ready) override;
    void BackButtonClicked(bool isSceneContext) override;

    void OnMapPointerClick(Pointer& pointer);
    void CloseInfoPanelButtonClick();

    void Describe(Fields& fields) override;

private:
    static constexpr float MinDragValueForAbortClick = 10.0f; // pixels

    void SortButtonClick(int index);
    void ViewQuestPanel();
    void ShowQuest(const QuestRewardMapInfo& info);
    void ShowProperty(const PropertyMapInfo& info);
    int SecondsToCollect() const;
    void ShowTimeToCollect();
    void ShowAdsButton();
    void ShowAdsHelp(bool show);

    void PlayButtonClick() { canvasManager->OpenSceneView(); }
    void StartMissionButonClick() { mapUIController->StartMissionClicked(); }
    void BuyPropertyButtonClick() { mapUIController->BuyPropertyClicked(); }
    void CollectPropertyButtonClick() { mapUIController->CollectPropertyClicked(); }
    void AdsHelpButtonClick() { ShowAdsHelp(!adsHelpPanel->IsActive()); }
    void WatchAdsButtonClick() { mapUIController->WatchAdsClicked(); }
    void TravelButtonClick() { mapUIController->TeleportButtonClick(); }
    void GoToStation() { mapUIController->GoToStation(); }
    void AbortQuestButtonClick() { mapUIController->AbortCurrentQuest(); }
    void RestartQuestButtonClick() { mapUIController->RestartCurrentQuest(); }

    // Set by designers
    Ref<LayoutRect> mapRectTransform;
    Ref<SceneObject> noSignalMark;
    std::vector<SortButton> sortButtons;

    Ref<SceneObject> infoPanel;
    Ref<Text> infoName;
    Ref<Text> infoDescription;
    Ref<SpriteImage> infoIcon;

    Ref<SceneObject> questPart;
    Ref<SceneObject> rewardHolder;
    Ref<RewardItemView> rewardPrefab;
    Ref<SceneObject> startQuestButton;
    Ref<SceneObject> restartQuestButton;
    Ref<SceneObject> abortQuestButton;

    Ref<SceneObject> propertyPart;
    Ref<Text> incomeText;
    Ref<Text> periodText;
    Ref<Text> priceText;
    Ref<Text> timerText;
    Ref<SceneObject> buySubPanel;
    Ref<SceneObject> collectSubPanel;
    Ref<Button> collectButton;
    Ref<Button> adsButton;
    Colour activeButtonColor; // of that one
    Colour deactiveButtonColor;
    Ref<SceneObject> adsHelpPanel; // says what that one does
    Ref<SpriteImage> adsHelpButton;
    Sprite* openAdsHelpSprite = nullptr;
    Sprite* closeAdsHelpSprite = nullptr;

    Ref<SceneObject> metroPart;

    Inject<IMapUIController> mapUIController;
    Inject<ICanvasManager> canvasManager;
    Inject<ITimeManager> timeManager;
    Inject<IMainUIView> mainUIView;
    Inject<ILocalizationManager> localizationManager;

    DateTime collectTime;
    int shownSeconds = 0; // until then
    bool isEarning = false;
    bool isAdReady = false; // it saves the wait
};
static const ComponentClass<MenuMapView> componentClass{"MapView", Singleton};

void MenuMapView::Describe(Fields& fields)
{
    fields("mapRectTransform", mapRectTransform)("noSignalMark", noSignalMark)("sortButtons", sortButtons);
    fields("infoPanel", infoPanel)("infoName", infoName)("infoDescription", infoDescription)("infoIcon", infoIcon);
    fields("questPart", questPart)("rewardHolder", rewardHolder)("rewardPrefab", rewardPrefab);
    fields("startQuestButton", startQuestButton)("restartQuestButton", restartQuestButton);
    fields("abortQuestButton", abortQuestButton)("propertyPart", propertyPart)("incomeText", incomeText);
    fields("periodText", periodText)("priceText", priceText)("timerText", timerText)("buySubPanel", buySubPanel);
    fields("collectSubPanel", collectSubPanel)("collectButton", collectButton)("adsButton", adsButton);
    fields("activeButtonColor", activeButtonColor)("deactiveButtonColor", deactiveButtonColor);
    fields("adsHelpPanel", adsHelpPanel)("adsHelpButton", adsHelpButton);
    fields("openAdsHelpSprite", openAdsHelpSprite)("closeAdsHelpSprite", closeAdsHelpSprite);
    fields("metroPart", metroPart);
    fields.Operation("SortButtonClick", &MenuMapView::SortButtonClick);
    fields.Operation("OnMapPointerClick", &MenuMapView::OnMapPointerClick);
    fields.Operation("CloseInfoPanelButtonClick", &MenuMapView::CloseInfoPanelButtonClick);
    fields.Operation("PlayButtonClick", &MenuMapView::PlayButtonClick);
    fields.Operation("StartMissionButonClick", &MenuMapView::StartMissionButonClick);
    fields.Operation("BuyPropertyButtonClick", &MenuMapView::BuyPropertyButtonClick);
    fields.Operation("CollectPropertyButtonClick", &MenuMapView::CollectPropertyButtonClick);
    fields.Operation("AdsHelpButtonClick", &MenuMapView::AdsHelpButtonClick);
    fields.Operation("WatchAdsButtonClick", &MenuMapView::WatchAdsButtonClick);
    fields.Operation("TravelButtonClick", &MenuMapView::TravelButtonClick);
    fields.Operation("GoToStation", &MenuMapView::GoToStation);
    fields.Operation("AbortQuestButtonClick", &MenuMapView::AbortQuestButtonClick);
    fields.Operation("RestartQuestButtonClick", &MenuMapView::RestartQuestButtonClick);
}

void MenuMapView::PostResolved()
{
    BaseView::PostResolved();
    for (const SortButton& sortButton : sortButtons)
        sortButton.Show();
    ShowAdsHelp(false);
}

void MenuMapView::Open()
{
    BaseView::Open();
    infoPanel->SetActive(false);
    noSignalMark->SetActive(mapUIController->NoMapData());
    const bool hasQuest = mapUIController->HasQuest();
    restartQuestButton->SetActive(hasQuest);
    abortQuestButton->SetActive(hasQuest);
    startQuestButton->SetActive(!hasQuest);
    if (hasQuest)
        ViewQuestPanel();
}

void MenuMapView::Close()
{
    CloseInfoPanel();
    BaseView::Close();
}

// The metro shows the map without the toolbar: there is no way from it into the menu.
void MenuMapView::BackButtonClicked(bool)
{
    if (GetPanelManager().GetCurrentToolbarView())
        mainUIView->Open();
    else
        PlayButtonClick();
}

void MenuMapView::OnMapPointerClick(Pointer& pointer)
{
    if (pointer.isLost || Distance(pointer.pressPosition, pointer.position) > MinDragValueForAbortClick)
        return;
    const Vector2 point = mapRectTransform->ScreenToLocalPoint(pointer.position, pointer.pressCamera);
    const Vector2 size = mapRectTransform->Size();
    mapUIController->OnMapClicked({point.x / size.x + 0.5f, point.y / size.y + 0.5f});
}

void MenuMapView::SortButtonClick(int index)
{
    SortButton& button = sortButtons.at(index);
    if (mapUIController->HasQuest() && button.type == IconSortButtonType::AllQuests) // tells about that quest then
    {
        if (infoPanel->IsActive())
            CloseInfoPanelButtonClick();
        else
            ViewQuestPanel();
        return;
    }
    if (button.isActive)
        mapUIController->HideIconsBySortType(button.type);
    else
        mapUIController->ShowIconsBySortType(button.type);
    button.isActive = !button.isActive;
    button.Show();
}

// The panel

void MenuMapView::ViewQuestPanel()
{
    if (const IBaseMapInfo* info = mapUIController->GetCurrentQuestInfo())
        ShowInfoPanel(*info);
}

void MenuMapView::ShowInfoPanel(const IBaseMapInfo& info)
{
    const auto* quest = dynamic_cast<const QuestRewardMapInfo*>(&info);
    const auto* property = dynamic_cast<const PropertyMapInfo*>(&info);
    const bool isMetro = dynamic_cast<const MetroMapInfo*>(&info);
    if (!quest && !property && !isMetro)
        throw std::invalid_argument(fmt::format("Not found map info panel for info type:'{}'", typeid(info).name()));

    infoPanel->SetActive(true);
    infoName->SetText(info.name);
    infoDescription->SetText(info.description);
    infoIcon->SetSprite(info.iconSprite);
    questPart->SetActive(quest);
    propertyPart->SetActive(property);
    metroPart->SetActive(isMetro);
    if (quest)
        ShowQuest(*quest);
    if (property)
        ShowProperty(*property);
}

void MenuMapView::CloseInfoPanel()
{
    infoPanel->SetActive(false);
    ShowAdsHelp(false);
}

void MenuMapView::SetAdsButtonStatus(bool ready)
{
    isAdReady = ready;
    ShowAdsButton();
}

void MenuMapView::ShowAdsButton()
{
    const bool isUseful = isAdReady && shownSeconds > 0;
    adsButton->SetInteractable(isUseful);
    adsButton->Object().Get<SpriteImage>()->SetColour(isUseful ? activeButtonColor : deactiveButtonColor);
}

void MenuMapView::ShowAdsHelp(bool show)
{
    adsHelpPanel->SetActive(show);
    adsHelpButton->SetSprite(show ? closeAdsHelpSprite : openAdsHelpSprite);
}

void MenuMapView::CloseInfoPanelButtonClick()
{
    CloseInfoPanel();
    mapUIController->ResetSelectedMark();
}

void MenuMapView::ShowQuest(const QuestRewardMapInfo& info)
{
    for (const auto& row : rewardHolder->Children())
        row->Destroy();
    for (const RewardItem& reward : info.rewards)
        SceneObject::Copy(rewardPrefab->Object(), rewardHolder.Get())
            .Get<RewardItemView>()
            ->Setup(reward.icon, reward.amount, reward.isPlural);
}

void MenuMapView::ShowProperty(const PropertyMapInfo& info)
{
    incomeText->SetText(std::to_string(info.income));
    periodText->SetText(
        FillPlaces(localizationManager->Translate("Map/Hours"), std::array{FormatExactly(info.period)}));
    priceText->SetText(std::to_string(info.price));
    buySubPanel->SetActive(!info.isBought);
    collectSubPanel->SetActive(info.isBought);
    collectTime = info.lastCollectTime + TimeSpan::FromHours(info.period);
    isEarning = info.isBought;
    ShowTimeToCollect();
}

int MenuMapView::SecondsToCollect() const
{
    const double left = (collectTime - timeManager->GetCurrentDateTime()).TotalSeconds();
    return static_cast<int>(std::ceil(std::max(left, 0.0)));
}

void MenuMapView::ShowTimeToCollect()
{
    shownSeconds = SecondsToCollect();
    timerText->SetText(
        fmt::format("{:02}:{:02}:{:02}", shownSeconds / 3600, shownSeconds / 60 % 60, shownSeconds % 60));
    collectButton->SetInteractable(shownSeconds == 0);
    ShowAdsButton();
}

void MenuMapView::Frame()
{
    if (isEarning && SecondsToCollect() != shownSeconds)
        ShowTimeToCollect();
}
