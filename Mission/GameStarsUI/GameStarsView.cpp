#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Text.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"

class GameStarsView final : public BaseView, public IGameStarsView
{
public:
    int StarCount() const override { return static_cast<int>(starsObjects.size()); }
    void ShowResult(int score) override { scoreText->SetText(std::to_string(score)); }
    void ShowCaption(const std::string& caption) override { captionText->SetText(caption); }
    void SetActiveResultStar(int starNumber, bool value) override
    {
        if (starNumber >= 0 && starNumber < StarCount())
            starsObjects[starNumber]->SetActive(value);
    }

    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void Describe(Fields& fields) override
    {
        fields("scoreText", scoreText)("captionText", captionText)("starsObjects", starsObjects);
        fields.Operation("Close", &GameStarsView::Close);
    }

private:
    // Set by designers
    Ref<Text> scoreText;
    Ref<Text> captionText;
    std::vector<Ref<SceneObject>> starsObjects;

    Inject<IGameStarsUIController> controller;
};
static const ComponentClass<GameStarsView> componentClass{"GameStarsView"};
