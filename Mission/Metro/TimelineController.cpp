#include "Mission/Metro/TimelineController.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"

static const ComponentClass<TimelineController> componentClass{"TimelineController"};

constexpr float TimeForSkip = 2.0f; // seconds

void TimelineController::Describe(Fields& fields)
{
    fields("playableDirector", playableDirector);
}

void TimelineController::StartCutScene(ICutsceneUIController& cutsceneUi, const SceneObject& place,
                                       const Delegate<>& onEnd)
{
    cutsceneUiController = &cutsceneUi;
    onStop = onEnd;
    SceneObject& stage = playableDirector->Object();
    stage.SetPose(place.Position(), place.Rotation());
    stage.SetActive(true);
    playableDirector->Play();
    isActive = true;
    activateTime = Time::UnscaledNow();
    cutsceneUiController->HideUi(*this);
}

void TimelineController::Frame()
{
    if (!isActive)
        return;
    const double playedTime = Time::UnscaledNow() - activateTime;
    if (playableDirector->IsPlaying() && playedTime >= TimeForSkip)
        cutsceneUiController->ActivateSkipButton([this] { StopCutScene(); });
    if (playedTime >= playableDirector->Duration())
        StopCutScene();
}

void TimelineController::StopCutScene()
{
    if (!isActive)
        return;
    ForceStop();
    onStop();
}

void TimelineController::ForceStop()
{
    if (!isActive)
        return;
    isActive = false;
    playableDirector->Stop();
    playableDirector->Object().SetActive(false);
    cutsceneUiController->UnHideUi(*this);
}
