#pragma once

#include "Common/PanelManager/IView.h"
#include "Common/RewardUI/RewardItem.h"

#include <vector>

class Sprite;

// A cell of the wheel.
struct WheelItemData
{
    Sprite* icon = nullptr;
    int count = 0;
};

class IGameWheelOfFortuneUiController : public virtual IUIController
{
public:
    virtual void StartWheel() = 0;
    virtual bool IsRewardReady() const = 0;
    virtual void GetReward(bool doubleReward) = 0;
};

class IGameWheelOfFortuneView : public virtual IView
{
public:
    using IView::Close;
    using IView::Open;

    virtual void RunWheel() = 0;
    virtual void SetItems(const std::vector<WheelItemData>& items) = 0;

    // id: the cell at which it will stop.
    virtual void Open(int id, bool isConsumable) = 0;

    // Shows what was won afterwards.
    virtual void Close(const std::vector<RewardItem>& rewards) = 0;
    virtual int GetItemsSize() const = 0;
};
