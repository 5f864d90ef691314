/*
 * Decides what a tap on the map means and keeps the one selected mark. A tap goes from the view to
 * OnMapClicked, which asks the map manager what lies there and then selects, deselects, or places
 * or removes the player's mark. GoToStation later passes the selected id to the metro manager.
 * Sort buttons are translated into groups of icon types to show or hide.
 */
#include "Bindero/Core/Inject.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Common/Map/IMapManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Map/IMapUIController.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Metro/IMetroManager.h"

// Puts the player's mark on the map, hides groups of marks, and lets one choose a station of the metro.
class StandinMapUIController final : public BaseUIController, public IMapUIController
{
public:
    // A tap has four outcomes. Empty ground clears the selection and places the player's mark
    // there. The player's own mark clears the selection and is removed. The mark already selected
    // is deselected, and any other mark becomes the selected one.
    void OnMapClicked(const Vector2& viewportPosition) override
    {
        MapIconType type = MapIconType::None;
        // -1 stands for no mark, in this local value as in selectMarkID, so no real mark may use
        // it.
        int id = -1;
        const bool isFound = mapManager->GetPressedMark({viewportPosition.x, viewportPosition.y, 0.0f}, type, id);
        // With 7 selected, a second tap on 7 lands here and deselects it, while a tap on 9 goes to
        // the other branch.
        if (!isFound || id == selectMarkID || type == MapIconType::UserMark)
        {
            mapView->CloseInfoPanel();
            ResetSelectedMark();
        }
        else
        {
            selectMarkID = id;
            mapManager->SetHighlitedMarkID(id);
            // The panel needs the metro manager for its content, so before SetMetroManager a
            // station is merely highlighted.
            if (type == MapIconType::MetroStation && localMetroManager)
                mapView->ShowInfoPanel(localMetroManager->GetStationMapInfo());
            soundManager->Play("UI/ButtonClick", 1.0f);
        }
        // Tests the id from this tap and not selectMarkID, which may just have been reset to -1 by
        // deselecting a mark.
        if (id == -1)
            mapManager->SetUserMark(viewportPosition);
        else if (type == MapIconType::UserMark)
            mapManager->RemoveUserMark();
    }

    void ShowIconsBySortType(IconSortButtonType type) override { mapManager->ShowIcons(TypesOf(type)); }
    void HideIconsBySortType(IconSortButtonType type) override { mapManager->HideIcons(TypesOf(type)); }
    void ResetSort() override { mapManager->ResetHidedIcons(); }
    void ResetSelectedMark() override
    {
        // The stored id and the highlight are reset together, so that the map does not highlight a
        // mark that is no longer selected.
        selectMarkID = -1;
        mapManager->SetHighlitedMarkID(-1);
    }

    // Keeps a reference to the caller's manager, not a copy.
    void SetMetroManager(IMetroManager& metroManager) override { localMetroManager = &metroManager; }
    void GoToStation() override
    {
        // Passes on the id of the selected mark, so a station has to be selected first. Without a
        // metro manager nothing happens.
        if (localMetroManager)
            localMetroManager->OnChangeStation(selectMarkID);
    }

    // A selection does not outlast the map: after reopening, a tap on the same mark selects it
    // afresh.
    void OnClose() override
    {
        BaseUIController::OnClose();
        ResetSelectedMark();
    }

    bool NoMapData() const override { return mapManager->NoMapData(); }
    void StartMissionClicked() override {}
    void SetQuestManager(IQuestManager&) override {}
    void SetPropertyManager(IPropertyManager&) override {}
    void BuyPropertyClicked() override {}
    void CollectPropertyClicked() override {}
    void WatchAdsClicked() override {}
    void TeleportButtonClick() override {}
    bool HasQuest() const override { return false; }
    void RestartCurrentQuest() override {}
    void AbortCurrentQuest() override {}
    const IBaseMapInfo* GetCurrentQuestInfo() const override { return nullptr; }

private:
    static const std::vector<MapIconType>& TypesOf(IconSortButtonType type)
    {
        using enum MapIconType;
        // Built on the first call and kept, so the returned reference stays valid. The groups
        // overlap: StartQuestPoint belongs to both quest groups, and MetroStation to AllMap and
        // MetroStations. Hiding one group therefore also names icons of another.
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
        // Throws for a button type that has no entry above, so a new type needs its own line in
        // the table.
        return types.at(type);
    }

    Inject<IMapView> mapView;
    Inject<IMapManager> mapManager;
    Inject<ISoundManager> soundManager;

    Ref<IMetroManager> localMetroManager; // of the mission
    int selectMarkID = -1;
};
static const ComponentClass<StandinMapUIController> componentClass{"MapUIController", Singleton};
