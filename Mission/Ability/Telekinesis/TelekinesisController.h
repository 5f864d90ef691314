#pragma once

#include "Mission/Ability/BaseAbility.h"
#include "Mission/Camera/CameraRayResult.h"

class Animator;
class ICameraManager;
class IPlayerManager;
class IPlayerShootManager;
class IStatusEffectManager;
class ITelekinesisReactable;
class IUniversalDialer;
struct PlayerShootEventParametrs;

// Lifts what the player looks at and carries it along with his look. A press begins, the next one ends it.
class TelekinesisController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs*) override;
    bool IsCanUseAbility() const override;
    void SetInput(float value) override { tkInput = value >= 1.0f; }
    void OnActorChange(IPlayerActor* newActor) override { currentActor = newActor; }
    void OnPresenterChange(IPlayerPresenter* newPresenter) override;
    void ProcessFixedUpdate() override;

protected:
    void Activated() override;
    void Deactivated() override;

private:
    enum class TelekinesisState
    {
        Waiting,
        Process,
        EndTelekinesis
    };

    void OnPlayerShootEvent(const PlayerShootEventParametrs&);

    void Wait();
    void StartTelekinesis();
    void Process();
    void Carry();
    void EndTelekinesis();

    ITelekinesisReactable& Receiver() const;

    // Where the target is held; none when it can't be.
    SceneObject* TargetTransform() const;

    IUniversalDialer* universalDialer = nullptr;
    IPlayerManager* playerManager = nullptr;
    ICameraManager* cameraManager = nullptr;
    IPlayerShootManager* playerShootManager = nullptr;
    IStatusEffectManager* statusEffectManager = nullptr;

    Animator* currentAnimator = nullptr;
    IPlayerActor* currentActor = nullptr;
    TelekinesisState currentState = TelekinesisState::Waiting;
    bool tkInput = false;
    double tkStartTime = 0.0;
    double tkCoolDownStartTime = 0.0;
    CameraRayResult lastResult;
    float distanceToTarget = 0.0f; // from the camera, as the hold began
    int currentTargetID = -1;
    bool grabbed = false;
};
