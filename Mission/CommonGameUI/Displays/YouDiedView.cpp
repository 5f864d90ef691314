#include "Common/Database/ContentNames.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Text.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

#include <utility>

// What a dead player sees.
class YouDiedView final : public BaseView, public IYouDiedView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void Open() override
    {
        BaseView::Open();
        for (const Ref<Text>& text : youDiedTexts)
            text->SetText(localizationManager->Translate(messageKey));
        activateAnimator = true;
    }

    void Close() override
    {
        BaseView::Close();
        animator->SetActive(false);
        activateAnimator = false;
    }

    // A frame after the opening, so that the animation starts anew.
    void Frame() override
    {
        if (std::exchange(activateAnimator, false))
            animator->SetActive(true);
    }

    void Describe(Fields& fields) override
    {
        fields("messageKey", messageKey, ContentNames::Text)("youDiedTexts", youDiedTexts)("animator", animator);
    }

private:
    // Set by designers
    std::string messageKey;
    std::vector<Ref<Text>> youDiedTexts;
    Ref<SceneObject> animator;

    Inject<ILocalizationManager> localizationManager;

    bool activateAnimator = false;
};
static const ComponentClass<YouDiedView> componentClass{"YouDiedView"};
