#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Text.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Map/IMessageView.h"

class MessageView final : public BaseView, public IMessageView
{
public:
    void Open() override { OpenWithMessage(""); }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void OpenWithMessage(std::string_view key) override
    {
        messageText->SetText(localizationManager->Translate(key));
        messageText->SetFont(localizationManager->GetFontForCurrentLanguage());
        BaseView::Open();
    }

    void Describe(Fields& fields) override
    {
        fields("messageText", messageText);
        fields.Operation("OkButtonClick", &MessageView::Close);
    }

private:
    Ref<Text> messageText;

    Inject<ILocalizationManager> localizationManager;
};
static const ComponentClass<MessageView> componentClass{"MessageView", Singleton};
