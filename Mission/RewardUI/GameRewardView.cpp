#include "Common/RewardUI/BaseRewardView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/RewardUI/IGameRewardView.h"

// What the player was given while playing. It flies to where it is found.
class GameRewardView final : public BaseRewardView, public IGameRewardView
{
public:
    using BaseRewardView::Open;

    IUIController* GetCurrentController() const override { return gameRewardUiController; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void DoubleCurrentReward() override
    {
        for (const Ref<RewardItemView>& row : rewardItemViews)
            row->DoubleAmount();
    }
    void ToggleAdsButton(bool show) override { adsButton->SetActive(show); }

    void Describe(Fields& fields) override
    {
        BaseRewardView::Describe(fields);
        fields("adsButton", adsButton);
        fields.Operation("Close", &GameRewardView::Close);
        fields.Operation("DoubleRewardClick", &GameRewardView::DoubleRewardClick);
    }

private:
    void AddRewardItem(const RewardItem& item) override
    {
        BaseRewardView::AddRewardItem(item);
        commonGameView->RewardVisualize(item.icon, *rewardItemViews.back()->Object().Get<LayoutRect>(),
                                        item.isWeaponReward);
    }
    void DoubleRewardClick() { gameRewardUiController->DoubleRewardClick(); }

    Ref<SceneObject> adsButton; // set by designers

    Inject<IGameRewardUIController> gameRewardUiController;
    Inject<ICommonGameView> commonGameView;
};
static const ComponentClass<GameRewardView> componentClass{"GameRewardView"};
