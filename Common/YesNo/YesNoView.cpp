#include "Common/YesNo/YesNoView.h"

#include "Bindero/Core/SceneContext.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"

static const ComponentClass<YesNoView> componentClass{"YesNoView"};

void YesNoView::ButtonStaff::Describe(Fields& fields)
{
    fields("buttonImages", buttonImages)("buttonText", buttonText)("buttonImage", buttonImage);
}

void YesNoView::Describe(Fields& fields)
{
    fields("standartButtonSprites", standartButtonSprites)("standartButtonColor", standartButtonColor);
    fields("higlightedButtonSprites", higlightedButtonSprites)("highlitedButtonColor", highlitedButtonColor);
    fields("standartTextColor", standartTextColor)("highlitedTextColor", highlitedTextColor);
    fields("firstButtonStaff", firstButtonStaff)("secondButtonStaff", secondButtonStaff);
    fields("topImage", topImage)("messageText", messageText);
    fields.Operation("FirstButtonClick", &YesNoView::FirstButtonClick);
    fields.Operation("SecondButtonClick", &YesNoView::SecondButtonClick);
}

void YesNoView::Open()
{
    BaseView::Open();
    isInterruption = false;
    soundManager->SetPause(*this, true);
}

void YesNoView::Close()
{
    BaseView::Close();
    firstButtonStaff.buttonAction = nullptr;
    secondButtonStaff.buttonAction = nullptr;
    soundManager->SetPause(*this, false);
    if (!loadSceneManager->IsAnyMissionSceneLoaded())
        return;
    if (auto* wheel = SceneContext::Find<IGameWheelOfFortuneManager>())
        wheel->AddExtraTimeIfNeeded();
}

void YesNoView::OpenWithSpecificConfig(const YesNoViewConfig& config)
{
    Open();
    RepaintConfig(config);
}

void YesNoView::OpenWithStandardConfig(std::string_view messageKey, std::function<void()> yesAction,
                                       std::function<void()> noAction)
{
    Open();
    SetConfig(messageKey, std::move(yesAction), std::move(noAction));
}

void YesNoView::Interrupt(std::string_view messageKey, std::function<void()> yesAction, std::function<void()> noAction)
{
    OpenWithStandardConfig(messageKey, std::move(yesAction), std::move(noAction));
    isInterruption = true;
}

void YesNoView::SetConfig(std::string_view messageKey, std::function<void()> yesAction, std::function<void()> noAction)
{
    defaultConfig.messageKey = messageKey;
    defaultConfig.firstButtonConfig.clickAction = std::move(yesAction);
    defaultConfig.secondButtonConfig.clickAction = std::move(noAction);
    RepaintConfig(defaultConfig);
}

void YesNoView::SetConfig(const YesNoViewConfig& config)
{
    defaultConfig = config;
    RepaintConfig(defaultConfig);
}

void YesNoView::RepaintConfig(const YesNoViewConfig& config)
{
    SpecifyButton(firstButtonStaff, config.firstButtonConfig);
    SpecifyButton(secondButtonStaff, config.secondButtonConfig);
    topImage->SetSprite(config.topImage);
    topImage->Object().SetActive(config.topImage);
    messageText->SetText(localizationManager->Translate(config.messageKey));
}

void YesNoView::SpecifyButton(ButtonStaff& button, const YesNoViewButtonConfig& config)
{
    const auto& sprites = config.isHighlight ? higlightedButtonSprites : standartButtonSprites;
    for (size_t i = 0; i < button.buttonImages.size(); ++i)
    {
        button.buttonImages[i]->SetSprite(sprites[i]);
        button.buttonImages[i]->SetColour(config.isHighlight ? highlitedButtonColor : standartButtonColor);
    }
    button.buttonText->SetText(localizationManager->Translate(config.buttonTextKey));
    button.buttonText->SetColour(config.isHighlight ? highlitedTextColor : standartTextColor);
    button.buttonAction = config.clickAction;
    button.buttonImage->Object().Parent()->SetActive(config.buttonSprite);
    button.buttonImage->SetSprite(config.buttonSprite);
}

void YesNoView::Click(const ButtonStaff& button)
{
    if (isInterruption && !IsAnswerMeant())
        return;
    // The action may open the dialog anew, which replaces it.
    if (const std::function<void()> action = button.buttonAction)
        action();
    Close();
}

void YesNoView::BackButtonClicked(bool)
{
    SecondButtonClick();
}
