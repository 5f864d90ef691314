#pragma once

#include "Mission/Ability/BaseAbility.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Player/PlayerEvents.h"

#include <vector>

class Animator;
class ICameraManager;
class IGameStatisticsManager;
class IGameplayTrackingManager;
class IMeleeTargetManager;
class IPlayerManager;
class ISoundManager;
class IUniversalDialer;
class KickAbilityParametrs;
enum class EntityType : int;
struct KickParametrs;

// Sends whoever is near flying: people, cars, things of the street. Knows what is near from the volumes that the player
// walks into, and from the crosshair.
class KickAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) override;
    bool IsCanUseAbility() const override;
    void SetInput(float value) override { kickInput = value >= 1.0f; }
    void OnActorChange(IPlayerActor* newActor) override { currentActor = newActor; }
    void OnPresenterChange(IPlayerPresenter* newPresenter) override;
    void ProcessUpdate() override;

protected:
    void Activated() override;
    void Deactivated() override;

private:
    enum class KickState
    {
        Waiting,
        KickAnim,
        ApplyKick
    };

    struct KickTarget
    {
        int id;
        Ref<Collider> collider;
        Ref<SceneObject> transform;
        double lostTargetTime = -1.0; // -1 while it is there
    };

    // Targets, the best one first
    void OnTriggerEnter(const PlayerEventParametrs& parametrs);
    void OnTriggerExit(const PlayerEventParametrs& parametrs);
    void CheckCameraFocus();
    void AddTargetsAhead();
    void AddTarget(const KickTarget& target);
    void SortByDistance();
    void LoseTarget(int id);
    void DropLostTargets();
    float DistanceTo(const KickTarget& target) const;
    float DistanceToBody(const Collider& noticed) const;
    bool IsHaveTargetInRange() const;

    // The kick
    void RotateOnClosestTarget();
    void WaitForImpact();
    void ApplyKick();
    void Kick(const KickTarget& target);
    const KickParametrs& GetKickParametrs(EntityType type) const;

    IUniversalDialer* universalDialer = nullptr;
    IGameplayTrackingManager* gameplayTrackingManager = nullptr;
    IPlayerManager* playerManager = nullptr;
    ICameraManager* cameraManager = nullptr;
    IGameStatisticsManager* gameStatisticsManager = nullptr;
    ISoundManager* soundManager = nullptr;
    IMeleeTargetManager* meleeTargetManager = nullptr;
    const KickAbilityParametrs* parametrs = nullptr;

    Animator* currentAnimator = nullptr;
    IPlayerActor* currentActor = nullptr;
    std::vector<KickTarget> potentialTargets;
    CameraRayResult lastResult;
    KickState currentState = KickState::Waiting;
    bool kickInput = false;
    double kickStartTime = 0.0;
};
