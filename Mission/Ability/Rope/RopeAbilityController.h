#pragma once

#include "Mission/Ability/BaseAbility.h"
#include "Mission/Camera/CameraRayResult.h"

class IAvailableToRopeShootActor;
class ICameraManager;
class IGameStatisticsManager;
class IPlayerManager;
class IPoolManager;
class IRopeFlyActor;
class ISoundManager;
class IUniversalDialer;
class RopeAbilityParametrs;
class RopeVisualController;
enum class EntityType : int;
struct RopeParameters;

// Shoots a rope at what the player looks at. Walls hold it, and the player flies there; people and things are pulled to
// the player.
class RopeAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) override;
    bool IsCanUseAbility() const override;
    void SetInput(float value) override { shootRopeInput = value >= 1.0f; }
    void OnTeleport(const Vector3& position) override;
    void OnActorChange(IPlayerActor* newActor) override;
    void OnPresenterChange(IPlayerPresenter* newPresenter) override;
    void ProcessUpdate() override;

protected:
    void Activated() override;
    void Deactivated() override;

private:
    enum class ShootRopeState
    {
        Waiting,
        ShootRopeAnim,
        ApplyShootRope
    };

    const RopeParameters& GetRopeParameters(EntityType type) const;

    void Aim();
    void WaitForPose();
    void ShootRope();

    // When the rope has got there.
    void OnFlyRopeEndExpand();
    void OnDragRopeEndExpand();

    ICameraManager* cameraManager = nullptr;
    IPoolManager* poolManager = nullptr;
    IUniversalDialer* universalDialer = nullptr;
    IPlayerManager* playerManager = nullptr;
    IGameStatisticsManager* gameStatisticsManager = nullptr;
    ISoundManager* soundManager = nullptr;
    IRopeFlyActor* ropeFlyActor = nullptr;
    const RopeAbilityParametrs* parametrs = nullptr;

    IPlayerActor* currentPlayerActor = nullptr;
    IAvailableToRopeShootActor* availableToRopeShootActor = nullptr; // the current one, if it can
    Ref<SceneObject> ropeSource;                                     // the right palm
    Ref<RopeVisualController> ropeVisualControllerInst;              // while available
    bool shootRopeInput = false;
    ShootRopeState currentState = ShootRopeState::Waiting;
    double shootRopeStartTime = 0.0;

    struct Shot
    {
        CameraRayResult cameraRayResult;
        const RopeParameters* parameters = nullptr;
        bool landed = false;
        Vector3 pointToLookAt;
        Vector3 direction; // of the pull
    };
    Shot shot;
};
