#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/TreadmillUI/ITreadmillUIController.h"

static const ComponentClass<TreadmillActor> componentClass{"TreadmillActor", Singleton};

namespace
{
constexpr float AdditionalPlayerRotateSpeed = 60.0f;  // degrees a second
constexpr float AdditionalPlayerPositionSpeed = 3.0f; // metres a second
constexpr float BreakForce = 800.0f;
constexpr float TreadmillStepValue = 0.5f; // of the legs, on the way to the treadmill
constexpr float TreadmillDampTime = 0.5f;  // seconds
}

void TreadmillActor::Describe(Fields& fields)
{
    MiniGameActor::Describe(fields);
    fields("stopChaseDistance", stopChaseDistance)("stopChaseRotation", stopChaseRotation);
    fields("runValueCurve", runValueCurve);
}

// Beginning and end

void TreadmillActor::BeginGame()
{
    TakePart();
    state = State::Enter;
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    presenter.ShowWeapon(false);
    presenter.GetRigidbody()->SetKinematic(true);
    playerColliders.clear();
    presenter.GetPlayerColliders(playerColliders, true);
    ToggleColliders(false);
    Animator& animator = presenter.GetAnimator();
    animator.SetBool(AnimatorHash("OnGround"), true);
    animator.SetFloat(AnimatorHash("Jump"), 0.0f);
    animator.SetBool(AnimatorHash("Aim"), false);
    animator.SetBool(AnimatorHash("Sit"), false);
    animator.SetLayerWeight(1, 0.0f); // of the weapon

    Listen(InputType::VerticalMove, &TreadmillActor::OnRun);
    Listen(InputType::MiniGameEnd, &TreadmillActor::OnEnd);
    cameraManager->SetMode(CameraBehaviourNames::HardControllThirdPersonCameraBehaviourName, true);
    cameraManager->SetFollowTarget(&playerManager->GetPlayerTransform(), false);
    commonGameView->Hide(*this);
}

void TreadmillActor::OnStop()
{
    BaseMiniGameActor::OnStop();
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    presenter.ShowWeapon(true);
    presenter.GetRigidbody()->SetKinematic(false);
    ToggleColliders(true);
    treadmillView->Close();
    commonGameView->Unhide(*this);
}

void TreadmillActor::FailGame(bool force)
{
    if (!force)
        return End(false, *defaultPlayerActor);
    const Vector3 backwards = -playerManager->GetPlayerTransform().Forward();
    GoOnAs(*ragdollPlayerActor);
    ragdollPlayerActor->PlayerExplode(backwards, DamageType::Simple, BreakForce, ForceMode::Impulse);
    Tell(false);
}

void TreadmillActor::ToggleColliders(bool status)
{
    for (Collider* collider : playerColliders)
        collider->SetEnabled(status);
}

// Input

void TreadmillActor::OnRun(float value)
{
    if (value == 1.0f)
        ++momentScore;
}

void TreadmillActor::OnEnd(float value)
{
    if (value == 1.0f)
        FailGame(false);
}

// Frame by frame

void TreadmillActor::ProcessUpdate()
{
    if (state == State::Enter)
        Enter();
    else
        Run();
}

void TreadmillActor::Enter()
{
    SceneObject& player = playerManager->GetPlayerTransform();
    const bool isEntered = Distance(player.Position(), Place().RunPosition()) <= stopChaseDistance;
    const float angle = Angle(player.Rotation(), Place().RunRotation());
    if (isEntered && angle < stopChaseRotation)
        return StartRunning();
    if (!isEntered)
    {
        player.SetPosition(
            MoveTowards(player.Position(), Place().RunPosition(), AdditionalPlayerPositionSpeed * Time::Delta()));
        Animate(TreadmillStepValue);
    }
    const float turn = AdditionalPlayerRotateSpeed * Time::Delta();
    player.SetRotation(angle <= turn ? Place().RunRotation()
                                     : Slerp(player.Rotation(), Place().RunRotation(), turn / angle));
}

void TreadmillActor::StartRunning()
{
    const double now = Time::Now();
    state = State::Progress;
    momentScore = 0;
    lastScoreAdditionTime = now;
    checkBreakTime = now + Settings().delayBreakTime;
    finishTime = now + Settings().totalTime;
    treadmillUIController->SetCurrentTime(Settings().totalTime);
    treadmillUIController->SetTotalCoins(0);
    treadmillUIController->SetCurrentCoins(0);
    treadmillUIController->SetMultiplyCoef(1);
    treadmillView->Open();
    ToggleColliders(true);
}

void TreadmillActor::Run()
{
    const TreadmillSettings& rules = Settings();
    const double now = Time::Now();
    const float runValue = static_cast<float>(lastScoreAddition + momentScore) /
                           (rules.profitTime + static_cast<float>(now - lastScoreAdditionTime));
    Animate(runValueCurve.Evaluate(runValue));
    if (now > checkBreakTime && !rules.IsRun(runValue))
        return FailGame(true);

    const int multiply = rules.GetMultiply(static_cast<float>(momentScore) / rules.profitTime);
    if (now > lastScoreAdditionTime + rules.profitTime)
        BankCoins(multiply);
    treadmillUIController->SetCurrentTime(static_cast<float>(finishTime - now));
    treadmillUIController->SetTotalCoins(score);
    treadmillUIController->SetCurrentCoins(momentScore);
    treadmillUIController->SetMultiplyCoef(multiply);
    if (now > finishTime)
        End(true, *defaultPlayerActor);
}

// Stretches keep their grid at any frame rate.
void TreadmillActor::BankCoins(int multiply)
{
    score += multiply * momentScore;
    lastScoreAddition = std::exchange(momentScore, 0);
    lastScoreAdditionTime += Settings().profitTime;
    treadmillUIController->ShowAddition(Settings().GetCeilIndexMultiplay(multiply));
}

void TreadmillActor::Animate(float forward)
{
    Animator& animator = playerManager->GetCurrentPlayerPresenter().GetAnimator();
    animator.SetFloat(AnimatorHash("Forward"), forward, TreadmillDampTime, Time::Delta());
    animator.SetFloat(AnimatorHash("Side"), 0.0f, TreadmillDampTime, Time::Delta());
}
