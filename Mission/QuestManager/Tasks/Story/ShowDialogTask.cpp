#include "Engine/Time/Time.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/IAimAssistManager.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/QuestManager/Helpers/QuestAdsHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"

#include <algorithm>

// People talk.
class ShowDialogTask final : public AbstractTask
{
public:
    // The dialog waits while the game does, and until the player is on his feet; it begins again when another screen
    // has taken its place. While it is open, this is not called.
    void UpdateProcess() override
    {
        IPlayerActor* actor = questReferences->Get<ICurrentActorProcessor>().GetCurrentActor();
        if (Time::Scale() <= 0.0f || dynamic_cast<IRagdollPlayerActor*>(actor))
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

    void Check(QuestCheck& check) const override
    {
        if (!dialog)
            return;
        for (const DialogReplica& replica : dialog->replics)
            if (const int index = replica.questActorIndex; replica.speakerType == SpeakerType::QuestActor)
                check.Require(index >= 0 && index < check.actorCount, "dialog.replics.questActorIndex",
                              fmt::format("there is no quest actor {}", index));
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
        if (const SceneObject* place = NextPlace())
            questReferences->Get<IAimAssistManager>().TurnTo(place->Position());
        FinishTask();
    }

    // Where the player is to go or look now: the first place among the tasks up to the next dialog.
    const SceneObject* NextPlace() const
    {
        const auto& tasks = Object().Parent()->Children();
        auto task = std::ranges::find(tasks, &Object(), [](const auto& child) { return child.get(); });
        while (++task != tasks.end() && !(*task)->Get<ShowDialogTask>())
        {
            if (!(*task)->LocalPosition().IsZero())
                return task->get();
            if (!(*task)->Children().empty())
                return (*task)->Children().front().get();
        }
        return nullptr;
    }

    CompleteDialog* dialog = nullptr; // set by designers
};
static const ComponentClass<ShowDialogTask> componentClass{"ShowDialogTask"};
