#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Mission/CommonGameUI/InterludeView.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"

#include <stdexcept>

// One line of a dialog, with the name of whoever speaks or the sign of a phone call.
class DialogView final : public InterludeView, public IDialogView
{
public:
    IUIController* GetCurrentController() const override { return dialogUIController; }

    void Open() override { throw std::logic_error("Not allowed to just open DialogView, use OpenWithDialog"); }

    void OpenWithDialog(const CompleteDialog& dialog, std::function<void()> actionAfterDialog) override
    {
        if (dialog.replics.empty())
        {
            if (actionAfterDialog)
                actionAfterDialog();
            return;
        }
        InterludeView::Open();
        ToggleAdSign(false);
        dialogUIController->ShowDialog(dialog, std::move(actionAfterDialog));
    }

    void ShowReplica(std::string_view actorName, std::string_view replicaText) override
    {
        actorText->SetText(std::string(actorName));
        dialogText->SetText(std::string(replicaText));
        actorPanel->SetActive(!actorName.empty());
    }

    void TogglePhoneIcon(bool status) override
    {
        phoneImage->Object().SetActive(status);
        phoneSpeechImage->Object().SetActive(status);
        actorPanel->SetActive(!status && !actorText->GetText().empty());
    }

    void ToggleAdSign(bool status) override { adSign->SetActive(status); }

    void Describe(Fields& fields) override
    {
        fields("phoneImage", phoneImage)("phoneSpeechImage", phoneSpeechImage);
        fields("actorPanel", actorPanel)("actorText", actorText)("dialogText", dialogText);
        fields("adSign", adSign);
        fields.Operation("Continue", &DialogView::Continue);
        fields.Operation("Exit", &DialogView::Exit);
    }

private:
    void Continue()
    {
        if (IsAnswerMeant())
            dialogUIController->OnContinueClick();
    }
    void Exit() { dialogUIController->OnExitClick(); }

    // Set by designers
    Ref<SpriteImage> phoneImage;
    Ref<SpriteImage> phoneSpeechImage;
    Ref<SceneObject> actorPanel;
    Ref<Text> actorText;
    Ref<Text> dialogText;
    Ref<SceneObject> adSign;

    Inject<IDialogUIController> dialogUIController;
};
static const ComponentClass<DialogView> componentClass{"DialogView"};
