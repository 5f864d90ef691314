#include "Engine/Animation/Timeline.h"
#include "Engine/Interface/Text.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/Camera/IAimAssistManager.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <utility>

// A cutscene. The player may skip it after a moment.
class TimelineTask final : public AbstractTask, public ITimeScaleChanger
{
public:
    // Begins when nothing else holds the game, such as an advertisement after a dialog.
    void UpdateProcess() override
    {
        if (!isActive && Time::Scale() > 0.0f)
            Begin();
    }

    // Goes on while the game is paused.
    void Frame() override
    {
        if (!isActive)
            return;
        const double time = Time::UnscaledNow() - activateTime;
        if (playableDirector->IsPlaying() && time >= TimeForSkip)
            questReferences->Get<ICutsceneUIController>().ActivateSkipButton([this] { End(); });
        if (time >= playableDirector->Duration())
            End();
    }

    void QuestFail() override { Stop(); }

    void Check(QuestCheck& check) const override
    {
        check.Require(timelineCamera.Get(), "timelineCamera", "must be set");
        check.Require(playableDirector.Get(), "playableDirector", "must be set");
    }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("timelineCamera", timelineCamera)("playableDirector", playableDirector)("needPause", needPause);
        fields("caption", caption);
    }

private:
    static constexpr double TimeForSkip = 2.0; // seconds

    void SetUpTask() override
    {
        questReferences->Get<ICutsceneUIController>().HideUi(*this);
        UpdateProcess();
    }

    void Begin()
    {
        if (caption)
        {
            ILocalizationManager& texts = questReferences->Get<ILocalizationManager>();
            caption->SetFont(texts.GetFontForCurrentLanguage());
            caption->SetText(texts.Translate(TextKey()));
        }
        playableDirector->Object().SetActive(true);
        playableDirector->Play();
        questReferences->Get<ISectorManager>().AddAdditionalTrackTransform(timelineCamera->Object());
        activateTime = Time::UnscaledNow();
        isActive = true;
        if (needPause)
            questReferences->Get<ITimeScaleManager>().Pause(*this);
    }

    void End()
    {
        Stop();
        questReferences->Get<IAimAssistManager>().TurnTo(Object().Position()); // whoever rose there is coming
        FinishTask();
    }

    void Stop()
    {
        questReferences->Get<ICutsceneUIController>().UnHideUi(*this);
        if (!std::exchange(isActive, false))
            return;
        playableDirector->Stop();
        playableDirector->Object().SetActive(false);
        if (needPause)
            questReferences->Get<ITimeScaleManager>().Resume(*this);
        questReferences->Get<ISectorManager>().RemoveAdditionalTrackTransform(timelineCamera->Object());
    }

    // Set by designers
    Ref<Camera> timelineCamera;
    Ref<Timeline> playableDirector; // on an object of its own, which is off before
    bool needPause = false;
    Ref<Text> caption; // shows the task's text, if there is one among what it plays

    double activateTime = 0.0; // real time
    bool isActive = false;
};
static const ComponentClass<TimelineTask> componentClass{"TimelineTask"};
