#include "Engine/Time/Time.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/QuestManager/Helpers/QuestAdsHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

// People talk.
class ShowDialogTask final : public AbstractTask
{
public:
    // The dialog waits while the game does, and begins again when another screen has taken its place. While it is
    // open, this is not called.
    void UpdateProcess() override
    {
        if (Time::Scale() <= 0.0f)
            return;
        questReferences->Get<IDialogView>().OpenWithDialog(*dialog, [this] { OnDialogEnd(); });
        questReferences->Get<IDialogView>().ToggleAdSign(!questReferences->adsHelper->WasShown());
    }

    // A dialog that is closed this way doesn't call back.
    void QuestFail() override
    {
        if (questReferences->Get<IDialogView>().IsActive())
            questReferences->Get<IDialogView>().Close();
    }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("dialog", dialog);
    }

private:
    void SetUpTask() override
    {
        if (dialog)
            UpdateProcess();
        else
            FinishTask();
    }

    void OnDialogEnd()
    {
        questReferences->adsHelper->ShowInterstitial(false);
        FinishTask();
    }

    CompleteDialog* dialog = nullptr; // set by designers
};
static const ComponentClass<ShowDialogTask> componentClass{"ShowDialogTask"};
