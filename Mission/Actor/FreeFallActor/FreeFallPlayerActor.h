#pragma once

#include "Global/Stats/IStatsManager.h"
#include "Mission/Ability/Rope/RopeFlyActor/RopeThrower.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/FreeFallActor/FreeFallMovementController.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Actor/PlayerActor.h"

#include <optional>

class AnimatorController;
class ICameraManager;
class ICommonGameUIController;
class IDefaultUIController;
class IDefaultView;
class IGameStatisticsManager;
class IImpactLandingPlayerActor;
class IParachutePlayerActor;
class ISwimmingPlayerActor;
class IWaterManager;

// The player falls from a height, which always hurts at the end. All other modes of the air can begin here.
class FreeFallPlayerActor final : public PlayerActor,
                                  public IFreeFallPlayerActor,
                                  public IAvailableToFlyActor,
                                  public RopeThrower,
                                  public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;

    void StartImpactLanding() override;
    bool IsCanStartFly() const override { return true; }
    void StartFly() override;

    bool IsCanStartRopeShoot() const override { return !movementController->IsOnGround(); }
    void StartRopeFly(const Vector3& target, const Vector3& surfaceNormal,
                      RopeVisualController& ropeVisualControllerInstance) override;

private:
    void OnStop() override;
    void OnParachuteInput(float value);
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { ShowParachuteButton(); }
    void ShowParachuteButton();
    bool CanGlide() const;

    Inject<IStatsManager> statsManager;
    Inject<IWaterManager> waterManager;
    Inject<ICameraManager> cameraManager;
    Inject<IParachutePlayerActor> parachutePlayerActor;
    Inject<IImpactLandingPlayerActor> impactLandingPlayerActor;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    Inject<IFlyPlayerActor> flyPlayerActor;
    Inject<IRopeFlyActor> ropeFlyActor;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IDefaultView> defaultView;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    AnimatorController* animatorController = nullptr; // set by designers
    std::optional<FreeFallMovementController> movementController;
    float lastHeight = 0.0f; // where the fall was counted last
    float yVelocity = 0.0f;  // metres a second, with which he lands
};
