#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Interface/TextInput.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/RateUsMechanic/IRateUsUIController.h"
#include "Mission/RateUsMechanic/IRateUsView.h"

// Asks for stars; those who give few are asked why.
class RateUsView final : public BaseView, public IRateUsView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    int GetRate() const override { return rate; }
    void SetRewardText(int gems) override
    {
        gemsRewardText->Object().SetActive(gems > 0);
        gemsRewardText->SetText("+" + std::to_string(gems));
    }

    void Open() override
    {
        if (IsActive())
            return;
        SetRewardText(controller->GetGemsReward());
        SetStars(MinimumMarketRate);
        ShowComments(false);
        BaseView::Open();
    }

    void Describe(Fields& fields) override
    {
        fields("activeColor", activeColor)("nonActiveColor", nonActiveColor)("rateStars", rateStars);
        fields("emoteIcons", emoteIcons)("iconForEmotion", iconForEmotion);
        fields("mainPanel", mainPanel)("commentPanel", commentPanel)("commentField", commentField);
        fields("gemsRewardText", gemsRewardText);
        fields.Operation("SetStars", &RateUsView::SetStars);
        fields.Operation("Rate", &RateUsView::Rate);
        fields.Operation("NoThanks", &RateUsView::NoThanks);
        fields.Operation("RememberLater", &RateUsView::RememberLater);
        fields.Operation("CloseCommentPanel", &RateUsView::CloseCommentPanel);
        fields.Operation("SendRateUsReason", &RateUsView::SendRateUsReason);
        fields.Operation("SendComment", &RateUsView::SendComment);
    }

private:
    static constexpr int MinimumMarketRate = 5; // stars that are worth a visit to the store

    void SetStars(int stars)
    {
        rate = stars;
        for (int i = 0; i < std::ssize(rateStars); ++i)
            rateStars[i]->SetColour(i < rate ? activeColor : nonActiveColor);
        iconForEmotion->SetSprite(emoteIcons.at(rate));
    }
    void Rate()
    {
        if (!IsAnswerMeant())
            return;
        if (rate >= MinimumMarketRate)
            controller->RateUsOnButtonClick();
        else
            ShowComments(true);
    }
    void NoThanks() { controller->NoThanksOnButtonClick(); }
    void RememberLater()
    {
        if (IsAnswerMeant())
            controller->RememberLaterOnButtonClick();
    }
    void CloseCommentPanel()
    {
        commentField->SetText("");
        controller->CloseCommentPanel();
    }
    void SendRateUsReason(int reason) { controller->SendRateUsEvent(static_cast<EventRateUs>(reason)); }
    void SendComment()
    {
        const std::string comment = commentField->GetText();
        if (comment.find_first_not_of(' ') == std::string::npos)
            return;
        commentField->SetText("");
        controller->SendComment(comment);
    }
    void ShowComments(bool show)
    {
        mainPanel->SetActive(!show);
        commentPanel->SetActive(show);
    }

    // Set by designers
    Colour activeColor;
    Colour nonActiveColor;
    std::vector<Ref<SpriteImage>> rateStars;
    std::vector<Sprite*> emoteIcons; // by the number of stars, from 0 on
    Ref<SpriteImage> iconForEmotion;
    Ref<SceneObject> mainPanel;
    Ref<SceneObject> commentPanel;
    Ref<TextInput> commentField;
    Ref<Text> gemsRewardText;

    Inject<IRateUsUIController> controller;

    int rate = MinimumMarketRate;
};
static const ComponentClass<RateUsView> componentClass{"RateUsView"};
