#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"

#include <vector>

class TimeScaleManager final : public Component, public ITimeScaleManager, public IPostResolved
{
public:
    void Pause(ITimeScaleChanger& changer) override;
    void Resume(ITimeScaleChanger& changer) override;
    void ReduceTimeScale(ITimeScaleChanger& changer) override;
    bool IsPause() const override { return isPause; }

    // Leaves those who hold the time as they are.
    void ChangeTimeScale(float value);

    void Describe(Fields& fields) override;
    void PostResolved() override;

private:
    // Whoever held the time may have gone with the scene.
    void OnSceneUnload(const SceneEventParametrs&);
    void RunUnlessHeld();

    struct Hold
    {
        Ref<ITimeScaleChanger> changer;
        bool isPause;
    };

    // Set by designers
    float reduceTimeScale = 0.5f;

    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Hold> holds;
    float currentTimeScale = 1.0f;
    bool isPause = false;
};
