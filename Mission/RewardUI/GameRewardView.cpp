#include "Common/RewardUI/BaseRewardView.h"
#include "Engine/Interface/AutoLayout.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/RewardUI/IGameRewardView.h"

// What the player was given while playing. It flies to where it is found.
class GameRewardView final : public BaseRewardView, public IGameRewardView
{
public:
    using BaseRewardView::Open;

    void Open(const std::vector<RewardItem>& items) override
    {
        BaseRewardView::Open(items);
        AutoLayout::LayoutAll(); // the icons leave from where their rows stand
        for (size_t i = 0; i < items.size(); ++i)
            commonGameView->RewardVisualize(items[i].icon, *rewardItemViews[i]->Object().Get<LayoutRect>(),
                                            items[i].isWeaponReward);
    }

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
    void DoubleRewardClick()
    {
        if (IsAnswerMeant())
            gameRewardUiController->DoubleRewardClick();
    }

    Ref<SceneObject> adsButton; // set by designers

    Inject<IGameRewardUIController> gameRewardUiController;
    Inject<ICommonGameView> commonGameView;
};
static const ComponentClass<GameRewardView> componentClass{"GameRewardView"};
