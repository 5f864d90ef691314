#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/RewardUI/RewardItemView.h"
#include "Engine/Interface/ScrollView.h"
#include "Global/Achievements/UI/AchievementItemInfo.h"
#include "Global/Achievements/UI/AchievementViewPanel.h"
#include "Global/Achievements/UI/IAchievementsView.h"

#include <algorithm>

// All achievements, what the selected one is about, and its rewards.
class AchievementsView final : public BaseView, public IAchievementsView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void CreatePanel(const AchievementItemInfo& info) override
    {
        SceneObject& row = SceneObject::Copy(viewPanelPrefab->Object(), &list->Content()->Object());
        panels.push_back({info.data->type, row.Get<AchievementViewPanel>()});
        panels.back().panel->Init(info, *this);
    }
    void UpdatePanel(const AchievementItemInfo& info) override
    {
        std::ranges::find(panels, info.data->type, &Row::type)->panel->UpdateInfo();
    }

    // Begins with one that pays.
    void RefreshView() override
    {
        if (panels.empty())
            return;
        const auto paying = std::ranges::find_if(panels, [this](const Row& row)
                                                 { return controller->GetInfoByType(row.type)->HasReward(); });
        ViewAchievement(paying == panels.end() ? panels.front().type : paying->type);
    }

    void ViewAchievement(GameStatisticsType type) override;
    int AllowRewardsCount() const override { return controller->AllowRewardsCount(); }

    void Describe(Fields& fields) override
    {
        fields("itemViewPrefab", itemViewPrefab)("contentHolder", contentHolder)("infoTitle", infoTitle);
        fields("infoDescription", infoDescription)("acceptButton", acceptButton)("list", list);
        fields("viewPanelPrefab", viewPanelPrefab);
        fields.Operation("AcceptReward", &AchievementsView::AcceptReward);
    }

private:
    struct Row
    {
        GameStatisticsType type;
        Ref<AchievementViewPanel> panel;
    };

    void AcceptReward() { controller->GetReward(); }

    // Set by designers
    Ref<RewardItemView> itemViewPrefab;
    Ref<LayoutRect> contentHolder; // of the rewards
    Ref<Text> infoTitle;
    Ref<Text> infoDescription;
    Ref<SceneObject> acceptButton;
    Ref<ScrollView> list;
    Ref<AchievementViewPanel> viewPanelPrefab;

    Inject<IAchievementUIController> controller;
    Inject<IPoolManager> poolManager;

    std::vector<Row> panels;
    std::vector<Ref<RewardItemView>> rewardItemViews;
};
static const ComponentClass<AchievementsView> componentClass{"AchievementsView", Singleton};

void AchievementsView::ViewAchievement(GameStatisticsType type)
{
    const AchievementItemInfo* info = controller->GetInfoByType(type);
    if (!info)
        return;
    infoTitle->SetText(info->title);
    infoDescription->SetText(info->description);
    for (const Ref<RewardItemView>& row : rewardItemViews)
        poolManager->ReturnToPool(row.Get());
    rewardItemViews.clear();
    for (const RewardItem& item : controller->GetUIRewardItems(type, info->HasReward()))
    {
        RewardItemView& row = poolManager->GetFromPool(*itemViewPrefab);
        row.Object().SetParent(&contentHolder->Object());
        row.Object().SetLocalScale(Vector3::One);
        row.Setup(item.icon, item.amount, item.isPlural);
        rewardItemViews.push_back(&row);
    }
    acceptButton->SetActive(info->HasReward());
    for (const Row& row : panels)
        row.panel->Refresh(row.type == type);
}
