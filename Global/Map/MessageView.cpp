#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Text.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Map/IMessageView.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"

// The game waits meanwhile.
class MessageView final : public BaseView, public IMessageView, public ITimeScaleChanger, public ISoundPauseChanger
{
public:
    void Open() override { OpenWithMessage(""); }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void OpenWithMessage(std::string_view key) override
    {
        isInterruption = false;
        messageText->SetText(localizationManager->Translate(key));
        messageText->SetFont(localizationManager->GetFontForCurrentLanguage());
        BaseView::Open();
        timeScaleManager->Pause(*this);
        soundManager->SetPause(*this, true);
    }

    void Interrupt(std::string_view key) override
    {
        OpenWithMessage(key);
        isInterruption = true;
    }

    void Close() override
    {
        BaseView::Close();
        timeScaleManager->Resume(*this);
        soundManager->SetPause(*this, false);
    }

    void Describe(Fields& fields) override
    {
        fields("messageText", messageText);
        fields.Operation("OkButtonClick", &MessageView::OkButtonClick);
    }

private:
    void OkButtonClick()
    {
        if (!isInterruption || IsAnswerMeant())
            Close();
    }

    Ref<Text> messageText;

    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;

    bool isInterruption = false;
};
static const ComponentClass<MessageView> componentClass{"MessageView", Singleton};
