#include "Common/RewardUI/BaseRewardView.h"
#include "Global/RewardUIGlobal/IMenuRewardView.h"

// What the player got in the menu.
class MenuRewardView final : public BaseRewardView, public IMenuRewardView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void Describe(Fields& fields) override
    {
        BaseRewardView::Describe(fields);
        fields.Operation("Close", &MenuRewardView::Close);
    }
};
static const ComponentClass<MenuRewardView> componentClass{"MenuRewardView", Singleton};
