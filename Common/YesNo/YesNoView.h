#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Common/YesNo/IYesNoView.h"
#include "Engine/Maths/Colour.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Sound/ISoundManager.h"

class SpriteImage;
class Text;

class YesNoView final : public BaseView, public IYesNoView, public IBackButtonListener, public ISoundPauseChanger
{
public:
    void Open() override;
    void Close() override;
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void OpenWithSpecificConfig(const YesNoViewConfig& config) override;
    void OpenWithStandardConfig(std::string_view messageKey, std::function<void()> yesAction,
                                std::function<void()> noAction) override;
    void Interrupt(std::string_view messageKey, std::function<void()> yesAction,
                   std::function<void()> noAction) override;
    void SetConfig(std::string_view messageKey, std::function<void()> yesAction,
                   std::function<void()> noAction) override;
    void SetConfig(const YesNoViewConfig& config) override;

    void BackButtonClicked(bool isSceneContext) override;
    void FirstButtonClick() { Click(firstButtonStaff); }
    void SecondButtonClick() { Click(secondButtonStaff); }

    void Describe(Fields& fields) override;

private:
    struct ButtonStaff
    {
        std::vector<Ref<SpriteImage>> buttonImages;
        Ref<Text> buttonText;
        Ref<SpriteImage> buttonImage; // the icon; its parent is shown with it
        std::function<void()> buttonAction;

        void Describe(Fields& fields);
    };

    void RepaintConfig(const YesNoViewConfig& config);
    void SpecifyButton(ButtonStaff& button, const YesNoViewButtonConfig& config);
    void Click(const ButtonStaff& button);

    // Set by designers: a sprite for each of a button's images.
    std::vector<Sprite*> standartButtonSprites;
    std::vector<Sprite*> higlightedButtonSprites;
    Colour standartButtonColor;
    Colour highlitedButtonColor;
    Colour standartTextColor;
    Colour highlitedTextColor;
    ButtonStaff firstButtonStaff;
    ButtonStaff secondButtonStaff;
    Ref<SpriteImage> topImage;
    Ref<Text> messageText;

    Inject<ILocalizationManager> localizationManager;
    Inject<ISoundManager> soundManager;
    Inject<ILoadSceneManager> loadSceneManager;

    YesNoViewConfig defaultConfig{
        .firstButtonConfig = {"YES", true}, .secondButtonConfig = {"NO"}, .messageKey = "ARE YOU SURE?"};
    bool isInterruption = false;
};
