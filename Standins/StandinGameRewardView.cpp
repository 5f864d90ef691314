/*
 * Turns rewards into in-game messages instead of opening a popup. The view sends a message per
 * item through the common game controller, and whether it is seen depends on that controller. The
 * controller registered beside it ignores requests to double a reward.
 */
#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/RewardUI/IGameRewardView.h"

#include <fmt/format.h>

// Tells of rewards in the corner of the screen.
class StandinGameRewardView final : public BaseView, public IGameRewardView
{
public:
    // Overridden as empty, so opening without items shows nothing.
    void Open() override {}
    void Open(const std::vector<RewardItem>& items) override
    {
        // An amount of 50 becomes "+50" beside the item's icon. Each item is sent as Money,
        // whatever it is, and an empty list sends nothing.
        for (const RewardItem& item : items)
            commonGameUIController->CreateInGameMessage(fmt::format("+{}", item.amount), MessageType::Money, item.icon);
    }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    void DoubleCurrentReward() override {}
    void ToggleAdsButton(bool) override {}

private:
    Inject<ICommonGameUIController> commonGameUIController;
};
static const ComponentClass<StandinGameRewardView> viewClass{"GameRewardView"};

class StandinGameRewardUIController final : public BaseUIController, public IGameRewardUIController
{
public:
    void DoubleRewardClick() override {}
    void SetRewardForDouble(const std::vector<QuestReward>&) override {}
};
static const ComponentClass<StandinGameRewardUIController> controllerClass{"GameRewardUIController", Singleton};
