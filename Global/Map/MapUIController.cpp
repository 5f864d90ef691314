#include "Bindero/Core/Inject.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Common/Map/IMapManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/Map/IMessageView.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Metro/IMetroManager.h"
#include "Mission/Property/IPropertyManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <map>

// What a tap on the map does, and what can be done with the mark that it chose. The mission's services make themselves
// known at their start.
class MapUIController final : public BaseUIController, public IMapUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override;
    void OnOpen() override;
    void OnClose() override;
    void Frame() override;

    void OnMapClicked(const Vector2& viewportPosition) override;
    void ShowIconsBySortType(IconSortButtonType type) override { mapManager->ShowIcons(TypesOf(type)); }
    void HideIconsBySortType(IconSortButtonType type) override { mapManager->HideIcons(TypesOf(type)); }
    void ResetSort() override { mapManager->ResetHidedIcons(); }
    void ResetSelectedMark() override;
    bool NoMapData() const override { return mapManager->NoMapData(); }

    void SetQuestManager(IQuestManager& questManager) override { localQuestManager = &questManager; }
    void StartMissionClicked() override;
    bool HasQuest() const override { return localQuestManager && localQuestManager->HasQuest(); }
    const IBaseMapInfo* GetCurrentQuestInfo() const override;
    void RestartCurrentQuest() override { mainUIController->RestartCurrentQuest(); }
    void AbortCurrentQuest() override { mainUIController->AbortCurrentQuest(); }

    void SetPropertyManager(IPropertyManager& propertyManager) override { localPropertyManager = &propertyManager; }
    void BuyPropertyClicked() override;
    void CollectPropertyClicked() override;
    void WatchAdsClicked() override;
    void TeleportButtonClick() override;

    void SetMetroManager(IMetroManager& metroManager) override { localMetroManager = &metroManager; }
    void GoToStation() override;

private:
    static const std::vector<MapIconType>& TypesOf(IconSortButtonType type);

    void OnSceneUnload(const SceneEventParametrs&);
    void CheckAds();
    const IBaseMapInfo* InfoOf(MapIconType type, int id) const;
    void ShowProperty(int id);
    void OnAdsResult(AdsResult result, int propertyId);

    Inject<IMapView> mapView;
    Inject<ICanvasManager> canvasManager;
    Inject<IMapManager> mapManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IMessageView> messageView;
    Inject<IAdsManager> adsManager;
    Inject<IMainUIController> mainUIController;
    Inject<ISoundManager> soundManager;

    // Of the mission
    Ref<IQuestManager> localQuestManager;
    Ref<IPropertyManager> localPropertyManager;
    Ref<IMetroManager> localMetroManager;

    SlowUpdateProc slowUpdateProc{{this, &MapUIController::CheckAds}, 10.0f, true};
    int selectMarkID = -1;
};
static const ComponentClass<MapUIController> componentClass{"MapUIController", Singleton};

void MapUIController::PostResolved()
{
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &MapUIController::OnSceneUnload, EventContextType::Global);
}

void MapUIController::OnSceneUnload(const SceneEventParametrs&)
{
    localQuestManager = nullptr;
    localPropertyManager = nullptr;
    localMetroManager = nullptr;
}

void MapUIController::OnOpen()
{
    BaseUIController::OnOpen();
    slowUpdateProc.CallTick(true);
}

void MapUIController::OnClose()
{
    BaseUIController::OnClose();
    ResetSelectedMark();
}

void MapUIController::Frame()
{
    if (IsOpened())
        slowUpdateProc.ProceedOnFixedUpdate(Time::UnscaledDelta());
}

void MapUIController::CheckAds()
{
    if (IsOpened())
        mapView->SetAdsButtonStatus(localPropertyManager && localPropertyManager->AbleToWatchAds() &&
                                    adsManager->IsRewardReady(false));
}

// Marks

const std::vector<MapIconType>& MapUIController::TypesOf(IconSortButtonType type)
{
    using enum MapIconType;
    static const std::map<IconSortButtonType, std::vector<MapIconType>> types{
        {IconSortButtonType::AllQuests,
         {StartQuestPoint, QuestLine1, QuestLine2, QuestLine3, QuestLine4, QuestLine5, QuestLine6, QuestLine7,
          QuestLine8, QuestLine9}},
        {IconSortButtonType::MainQuest, {StartQuestPoint}},
        {IconSortButtonType::BoughtProperty, {MyProperty}},
        {IconSortButtonType::NotBoughtProperty, {NotBoughtProperty}},
        {IconSortButtonType::AllMap,
         {PlayerHome, TankPlace, HelicopterPlace, HospitalPlace, PolicePlace, PortPlace, MetroStation, Property}},
        {IconSortButtonType::MetroStations, {MetroStation}}};
    return types.at(type);
}

void MapUIController::OnMapClicked(const Vector2& viewportPosition)
{
    MapIconType type = MapIconType::None;
    int id = -1;
    const bool isFound = mapManager->GetPressedMark({viewportPosition.x, viewportPosition.y, 0.0f}, type, id);
    if (!isFound || id == selectMarkID || type == MapIconType::UserMark)
    {
        mapView->CloseInfoPanel();
        ResetSelectedMark();
    }
    else
    {
        selectMarkID = id;
        mapManager->SetHighlitedMarkID(id);
        if (const IBaseMapInfo* info = InfoOf(type, id))
            mapView->ShowInfoPanel(*info);
        soundManager->Play("UI/ButtonClick", 1.0f);
    }
    if (id == -1)
        mapManager->SetUserMark(viewportPosition);
    else if (type == MapIconType::UserMark)
        mapManager->RemoveUserMark();
}

const IBaseMapInfo* MapUIController::InfoOf(MapIconType type, int id) const
{
    using enum MapIconType;
    const auto& questLines = TypesOf(IconSortButtonType::AllQuests);
    if ((type == MyProperty || type == NotBoughtProperty || type == Property) && localPropertyManager)
        return localPropertyManager->GetPropertyInfoForMap(id);
    if (type == MetroStation && localMetroManager)
        return &localMetroManager->GetStationMapInfo(id);
    if (std::ranges::find(questLines, type) != questLines.end() && localQuestManager)
        return localQuestManager->GetQuestMapInfo(id);
    return nullptr;
}

void MapUIController::ResetSelectedMark()
{
    selectMarkID = -1;
    mapManager->SetHighlitedMarkID(-1);
}

// Quests

void MapUIController::StartMissionClicked()
{
    if (localQuestManager && !localQuestManager->StartQuestFromMap(selectMarkID))
        messageView->OpenWithMessage("Can not start quest right now");
}

const IBaseMapInfo* MapUIController::GetCurrentQuestInfo() const
{
    return localQuestManager ? localQuestManager->GetCurrentQuestInfo() : nullptr;
}

// Properties and the metro

void MapUIController::ShowProperty(int id)
{
    if (const IBaseMapInfo* info = localPropertyManager->GetPropertyInfoForMap(id))
        mapView->ShowInfoPanel(*info);
}

void MapUIController::BuyPropertyClicked()
{
    if (!localPropertyManager)
        return;
    if (localPropertyManager->BuyProperty(selectMarkID))
        ShowProperty(selectMarkID);
    else
        messageView->OpenWithMessage("GO TO SHOP"); // which says that he hasn't enough
}

void MapUIController::CollectPropertyClicked()
{
    if (!localPropertyManager)
        return;
    localPropertyManager->GetIncome(selectMarkID);
    ShowProperty(selectMarkID);
}

// The player may choose something else, or leave the mission, before the ad has ended.
void MapUIController::WatchAdsClicked()
{
    if (localPropertyManager && adsManager->IsRewardReady(false))
        adsManager->RunRewardAds([self = Ref<MapUIController>(this), id = selectMarkID](AdsResult result)
                                 { self ? self->OnAdsResult(result, id) : void(); },
                                 false);
}

void MapUIController::OnAdsResult(AdsResult result, int propertyId)
{
    if (result != AdsResult::Finished || !localPropertyManager)
        return;
    localPropertyManager->RushPropertyIncomeTimer(propertyId);
    if (IsOpened() && selectMarkID == propertyId)
        ShowProperty(propertyId);
    mapView->SetAdsButtonStatus(false);
}

void MapUIController::TeleportButtonClick()
{
    if (localPropertyManager && localPropertyManager->TeleportPlayerToProperty(selectMarkID))
        canvasManager->OpenSceneView();
    else
        messageView->OpenWithMessage("Can not travel right now");
}

void MapUIController::GoToStation()
{
    if (localMetroManager)
        localMetroManager->OnChangeStation(selectMarkID);
}
