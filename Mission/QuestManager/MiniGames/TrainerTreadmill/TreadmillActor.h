#pragma once

#include "Engine/Maths/Curve.h"
#include "Mission/QuestManager/MiniGames/MiniGameActor.h"
#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillObject.h"
#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillSettings.h"

class Animator;
class Collider;
class ICameraManager;
class ICommonGameView;
class ITreadmillUIController;
class ITreadmillView;

// The player steps onto a treadmill and runs as fast as he taps. Whoever gets too slow is thrown off.
class TreadmillActor final : public MiniGameActor<TreadmillObject, TreadmillSettings>
{
public:
    Vector3 GetPlayerVelocity() const override { return {}; }
    void ProcessUpdate() override;
    void Describe(Fields& fields) override;

private:
    enum class State
    {
        Enter,
        Progress
    };

    void BeginGame() override;
    void FailGame(bool force) override;
    void OnStop() override;
    void OnRun(float value);
    void OnEnd(float value);

    void Enter();
    void StartRunning();
    void Run();
    void BankCoins(int multiply);
    void Animate(float forward);
    void ToggleColliders(bool status);

    // Set by designers
    float stopChaseDistance = 0.05f; // metres
    float stopChaseRotation = 2.0f;  // degrees
    Curve runValueCurve;             // from taps a second to how fast the legs go

    Inject<ITreadmillView> treadmillView;
    Inject<ITreadmillUIController> treadmillUIController;
    Inject<ICommonGameView> commonGameView;
    Inject<ICameraManager> cameraManager;

    State state = State::Enter;
    int momentScore = 0; // taps in this stretch
    double lastScoreAdditionTime = 0.0;
    double finishTime = 0.0;
    double checkBreakTime = 0.0;
    int lastScoreAddition = 0; // taps in the stretch before, which may be that of another run
    std::vector<Collider*> playerColliders;
};
