#include "Bindero/Core/Inject.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Common/Map/IMapManager.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sprite.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Map/IMapUIController.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/Metro/IMetroManager.h"
#include "Mission/Metro/MetroStation.h"
#include "Mission/Metro/TimelineController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <array>

namespace
{
constexpr float SlowUpdateProcTime = 0.5f; // seconds
constexpr float LargestPush = 10.0f;       // metres; who is farther from the entrance was taken away, as by a quest
constexpr std::array OtherIcons{IconSortButtonType::AllMap, IconSortButtonType::AllQuests,
                                IconSortButtonType::BoughtProperty, IconSortButtonType::NotBoughtProperty};

// Who enters a station chooses another one on the map and comes out there. Nothing hurts him on the way.
class MetroManager final : public Component, public IMetroManager, public IPostResolved
{
public:
    void PostResolved() override
    {
        mapInfo.iconSprite = stationIcon;
        mapUIController->SetMetroManager(*this);
        loadSceneManager->AddListener<LoadSceneEvent>(this, &MetroManager::OnSceneLoad, EventContextType::Global);
        loadSceneManager->AddListener<BeforeLoadSceneEvent>(this, &MetroManager::OnMissionEnd,
                                                            EventContextType::Global);
        canvasManager->AddListener<PauseDeactivateEvent>(this, &MetroManager::OnPauseEnd, EventContextType::Global);
    }

    // Before anybody sees the street that he isn't in yet.
    void LateFrame() override
    {
        if (isInMetro && IsTakenAway())
            ForceStop();
        else if (isMapLeft)
            OnChangeStation(-1);
    }

    void PhysicsStep() override
    {
        slowUpdate.ProceedOnFixedUpdate();
        for (const Ref<MetroStation>& station : stations)
            if (station)
                mapManager->SetMapIcon(station->Id, MapIconType::MetroStation, station->Object().Position(), {});
    }

    // An unknown one stands for the station that was entered.
    void OnChangeStation(int stationId) override
    {
        if (MetroStation* station = FindStation(stationId))
            currentStation = station;
        CloseMetroMap();
        if (!currentStation)
            return SetInMetro(false);
        KeepAwake(*currentStation);
        exitCutScene->StartCutScene(*cutsceneUIController, currentStation->Object(),
                                    {this, &MetroManager::StationExit});
    }

    const IBaseMapInfo& GetStationMapInfo(int stationId) override
    {
        const MetroStation* station = FindStation(stationId);
        mapInfo.name = station ? localizationManager->Translate(station->StationName()) : "";
        mapInfo.description = localizationManager->Translate("STATION");
        return mapInfo;
    }

    void Describe(Fields& fields) override
    {
        fields("enterCutScene", enterCutScene)("exitCutScene", exitCutScene)("stationIcon", stationIcon);
    }

private:
    MetroStation* FindStation(int id) const
    {
        const auto found =
            std::ranges::find_if(stations, [=](const auto& station) { return station && station->Id == id; });
        return found == stations.end() ? nullptr : found->Get();
    }

    void OnSceneLoad(const SceneEventParametrs& parametrs)
    {
        const auto* helper = parametrs.scene->FindComponent<MetroStationsHelper>();
        if (!helper)
            return;
        stations = helper->MetroStations();
        for (const Ref<MetroStation>& station : stations)
            if (station)
                station->Id = runtimeGeneratorID->GetUniqueID();
    }

    void SlowUpdate()
    {
        if (!playerManager->IsAlive())
            ForceStop();
        else if (!isInMetro)
            CheckDistance(playerManager->GetPlayerPosition());
    }

    // Also while a dialog holds the time, as that of a mission which begins again.
    bool IsTakenAway() const { return Distance(playerManager->GetPlayerPosition(), enterPosition) > LargestPush; }

    void CheckDistance(const Vector3& position)
    {
        for (const Ref<MetroStation>& station : stations)
        {
            if (!station || !station->HasEntered(position))
                continue;
            IPlayerActor* actor = currentActorProcessor->GetCurrentActor();
            if (dynamic_cast<IDefaultPlayerActor*>(actor))
                StationEnter(*station);
            else if (auto* other = dynamic_cast<IAvailableToDefaultActor*>(actor))
                other->SetupDefaultActor();
            return;
        }
    }

    void SetInMetro(bool inMetro)
    {
        isInMetro = inMetro;
        playerManager->Shelter(inMetro);
    }

    void StationEnter(MetroStation& station)
    {
        currentStation = &station;
        enterPosition = playerManager->GetPlayerPosition();
        SetInMetro(true);
        enterCutScene->StartCutScene(*cutsceneUIController, station.Object(), {this, &MetroManager::OpenMetroMap});
    }

    void OpenMetroMap()
    {
        if (!dynamic_cast<IDefaultPlayerActor*>(currentActorProcessor->GetCurrentActor()))
            return ForceStop(); // got into a car on the stairs
        canvasManager->OpenGlobalView(GlobalView::Map);
        menuToolbarView->Close();
        mapView->CloseInfoPanel(); // there may be a station below it, or below the banner
        adsManager->ToggleBanner(false);
        for (const IconSortButtonType type : OtherIcons)
            mapUIController->HideIconsBySortType(type);
        mapManager->SetNeededIcons(MapIconType::MetroStation);
        mapManager->AddAllowedToClickIconType(MapIconType::MetroStation);
        isMapOpen = true;
    }

    void CloseMetroMap()
    {
        isMapLeft = false;
        if (!isMapOpen)
            return;
        RestoreMap();
        menuToolbarView->Open();
        canvasManager->OpenSceneView();
    }

    void RestoreMap()
    {
        isMapOpen = false;
        for (const IconSortButtonType type : OtherIcons)
            mapUIController->ShowIconsBySortType(type);
        mapManager->SetNeededIcons(MapIconType::None);
        mapManager->RemoveAllowedToClickIconType(MapIconType::MetroStation);
    }

    // The map outlives the mission.
    void OnMissionEnd(const SceneEventParametrs&)
    {
        if (isMapOpen)
            RestoreMap();
    }

    // Somebody went back to the game without having chosen a station.
    void OnPauseEnd(const PauseEventParametrs&) { isMapLeft = isMapOpen; }

    // The streets around the exit are there before the player is.
    void KeepAwake(MetroStation& station)
    {
        LetSleep();
        awakeStation = &station;
        sectorManager->AddAdditionalTrackTransform(station.Object());
        sectorManager->UpdateActiveSectorsNow();
    }

    void LetSleep()
    {
        if (awakeStation)
            sectorManager->RemoveAdditionalTrackTransform(awakeStation->Object());
        awakeStation = nullptr;
    }

    void StationExit()
    {
        SetInMetro(false);
        LetSleep();
        if (!currentStation)
            return;
        const SceneObject& exit = currentStation->ExitPoint();
        playerManager->TeleportPlayer(exit.Position(), exit.Rotation(), true);
    }

    void ForceStop()
    {
        if (!isInMetro)
            return;
        SetInMetro(false);
        enterCutScene->ForceStop();
        exitCutScene->ForceStop();
        LetSleep();
        CloseMetroMap();
    }

    // Set by designers
    Ref<TimelineController> enterCutScene;
    Ref<TimelineController> exitCutScene;
    Sprite* stationIcon = nullptr;

    Inject<IAdsManager> adsManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICutsceneUIController> cutsceneUIController;
    Inject<ICanvasManager> canvasManager;
    Inject<IMapManager> mapManager;
    Inject<IMapUIController> mapUIController;
    Inject<IMapView> mapView;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<ILocalizationManager> localizationManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<ISectorManager> sectorManager;

    std::vector<Ref<MetroStation>> stations;
    Ref<MetroStation> currentStation; // the one entered, later the one chosen
    Vector3 enterPosition;
    Ref<MetroStation> awakeStation; // during the cutscene of coming out
    MetroMapInfo mapInfo;
    SlowUpdateProc slowUpdate{{this, &MetroManager::SlowUpdate}, SlowUpdateProcTime, true};
    bool isInMetro = false;
    bool isMapOpen = false;
    bool isMapLeft = false;
};
const ComponentClass<MetroManager> componentClass{"MetroManager", Singleton};
}
