#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/ScrollView.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Text/LetterCase.h"
#include "Global/Statistics/UI/GameStatisticsItemInfo.h"
#include "Global/Statistics/UI/IGameStatisticsView.h"

// A row of the screen.
class GameStatisticsViewPanel final : public Component
{
public:
    void Init(const GameStatisticsItemInfo& newInfo)
    {
        info = &newInfo;
        icon->SetSprite(info->data->icon);
    }
    void Paint() const
    {
        nameText->SetText(ToUpperCase(info->title));
        rateText->SetText(info->ValueText());
    }
    void Describe(Fields& fields) override { fields("icon", icon)("nameText", nameText)("rateText", rateText); }

private:
    Ref<SpriteImage> icon;
    Ref<Text> nameText;
    Ref<Text> rateText;
    const GameStatisticsItemInfo* info = nullptr; // the controller's
};
static const ComponentClass<GameStatisticsViewPanel> panelClass{"GameStatisticsViewPanel"};

class GameStatisticsView final : public BaseView, public IGameStatisticsView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void Open() override
    {
        BaseView::Open();
        list->SetScrolled({});
    }

    void CreatePanel(const GameStatisticsItemInfo& info) override
    {
        Ref<GameStatisticsViewPanel>& panel = panelsByType[info.data->type];
        if (panel)
            return;
        SceneObject& row = SceneObject::Copy(viewPanelPrefab->Object(), &list->Content()->Object());
        panel = row.Get<GameStatisticsViewPanel>();
        panel->Init(info);
    }
    void UpdatePanel(const GameStatisticsItemInfo& info) override { panelsByType.at(info.data->type)->Paint(); }
    void RefreshView() override {}

    void Describe(Fields& fields) override { fields("list", list)("viewPanelPrefab", viewPanelPrefab); }

private:
    // Set by designers
    Ref<ScrollView> list;
    Ref<GameStatisticsViewPanel> viewPanelPrefab;

    Inject<IGameStatisticsUIController> controller;

    std::map<GameStatisticsType, Ref<GameStatisticsViewPanel>> panelsByType;
};
static const ComponentClass<GameStatisticsView> componentClass{"GameStatisticsView", Singleton};
