#pragma once

#include "Engine/Animation/Timeline.h"
#include "Engine/Objects/Delegate.h"

class ICutsceneUIController;

// Shows a cutscene in place of the game, wherever it is wanted. The player may skip it after two seconds.
class TimelineController final : public Component
{
public:
    // The callback comes at the end, also of one that was skipped.
    void StartCutScene(ICutsceneUIController& cutsceneUi, const SceneObject& place, const Delegate<>& onEnd);
    void StopCutScene();

    // Ends it without the callback.
    void ForceStop();

    bool IsActive() const { return isActive; }

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    Ref<Timeline> playableDirector; // set by designers; on an object of its own below

    ICutsceneUIController* cutsceneUiController = nullptr;
    Delegate<> onStop;
    double activateTime = 0.0; // unscaled
    bool isActive = false;
};
