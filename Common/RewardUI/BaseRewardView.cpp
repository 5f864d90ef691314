#include "Common/RewardUI/BaseRewardView.h"

void BaseRewardView::Describe(Fields& fields)
{
    fields("itemViewPrefab", itemViewPrefab)("contentHolder", contentHolder);
    fields("arrows", arrows)("itemCountToShowArrows", itemCountToShowArrows);
}

void BaseRewardView::Open(const std::vector<RewardItem>& items)
{
    if (items.empty())
        return;
    for (const Ref<RewardItemView>& row : rewardItemViews)
        poolManager->ReturnToPool(row.Get());
    rewardItemViews.clear();
    for (const Ref<SceneObject>& arrow : arrows)
        arrow->SetActive(static_cast<int>(items.size()) > itemCountToShowArrows);
    for (const RewardItem& item : items)
        AddRewardItem(item);
    contentHolder->SetAnchoredPosition({}); // not where it was dragged to the last time
    Open();
}

void BaseRewardView::AddRewardItem(const RewardItem& item)
{
    RewardItemView& row = poolManager->GetFromPool(*itemViewPrefab);
    row.Object().SetParent(&contentHolder->Object());
    row.Object().SetLocalScale(Vector3::One);
    row.Setup(item.icon, item.amount, item.isPlural);
    rewardItemViews.push_back(&row);
}
