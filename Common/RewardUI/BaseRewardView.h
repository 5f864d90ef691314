#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/RewardUI/IRewardView.h"
#include "Common/RewardUI/RewardItemView.h"

// A pop-up that lists what the player just got.
class BaseRewardView : public BaseView, public virtual IRewardView
{
public:
    using BaseView::Open;
    void Open(const std::vector<RewardItem>& items) override;
    void Describe(Fields& fields) override;

protected:
    virtual void AddRewardItem(const RewardItem& item);

    std::vector<Ref<RewardItemView>> rewardItemViews; // until the next opening

private:
    // Set by designers
    Ref<RewardItemView> itemViewPrefab;
    Ref<LayoutRect> contentHolder;
    std::vector<Ref<SceneObject>> arrows; // say that more follows
    int itemCountToShowArrows = 2;        // seen only with more items than this

    Inject<IPoolManager> poolManager;
};
