#pragma once

#include "Common/PanelManager/IView.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

class IBaseMapInfo;
class IMetroManager;
class IPropertyManager;
class IQuestManager;

// Groups of marks that the player can show and hide.
NAMED_ENUM(IconSortButtonType, BoughtProperty = 0, MainQuest = 1, AllQuests = 2, NotBoughtProperty = 3, AllMap = 4,
           MetroStations = 5)

// The screen with the map, in the menu.
class IMapUIController : public virtual IUIController
{
public:
    virtual void OnMapClicked(const Vector2& viewportPosition) = 0;
    virtual void ShowIconsBySortType(IconSortButtonType type) = 0;
    virtual void HideIconsBySortType(IconSortButtonType type) = 0;
    virtual void ResetSort() = 0;
    virtual void StartMissionClicked() = 0;
    virtual void ResetSelectedMark() = 0;

    // Told by the services of a mission at their start.
    virtual void SetQuestManager(IQuestManager& questManager) = 0;
    virtual void SetPropertyManager(IPropertyManager& propertyManager) = 0;

    virtual void BuyPropertyClicked() = 0;
    virtual void CollectPropertyClicked() = 0;
    virtual void WatchAdsClicked() = 0;
    virtual void TeleportButtonClick() = 0;
    virtual void SetMetroManager(IMetroManager& metroManager) = 0;
    virtual void GoToStation() = 0;
    virtual bool NoMapData() const = 0;
    virtual bool HasQuest() const = 0;
    virtual void RestartCurrentQuest() = 0;
    virtual void AbortCurrentQuest() = 0;
    virtual const IBaseMapInfo* GetCurrentQuestInfo() const = 0;
};

class IMapView : public virtual IView
{
public:
    virtual void ShowInfoPanel(const IBaseMapInfo& info) = 0;
    virtual void CloseInfoPanel() = 0;
    virtual void SetAdsButtonStatus(bool ready) = 0;
};
