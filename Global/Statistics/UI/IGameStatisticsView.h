#pragma once

#include "Common/PanelManager/IView.h"
#include "Global/GameStatistics/GameStatisticsType.h"

struct GameStatisticsItemInfo;

class IGameStatisticsUIController : public virtual IUIController
{
public:
    // None when the screen doesn't show the counter.
    virtual const GameStatisticsItemInfo* GetInfoByType(GameStatisticsType type) = 0;
    virtual void UpdateView() = 0;
};

// What the player did in all their games.
class IGameStatisticsView : public virtual IView
{
public:
    virtual void CreatePanel(const GameStatisticsItemInfo& info) = 0;
    virtual void UpdatePanel(const GameStatisticsItemInfo& info) = 0;
    virtual void RefreshView() = 0;
};
