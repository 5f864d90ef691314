#pragma once

#include "Mission/Ability/Rope/RopeFlyActor/RopeThrower.h"
#include "Mission/Actor/ArmedPlayerActor.h"
#include "Mission/Actor/FlyActor/FlyPlayerMovementController.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"

#include <optional>

class AnimatorController;
class ICommonGameUIController;
class IDefaultUIController;
class ISwimmingPlayerActor;
class IVehicleManager;
class IWaterManager;
enum class CollisionDetection : int;

// The player flies freely, and may shoot on the way. Only an accident, a journey or the ability itself brings him down.
class FlyPlayerActor final : public ArmedPlayerActor, public IFlyPlayerActor, public RopeThrower, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    Vector3 GetNPCTargetOffset() const override;
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool) override { return TeleportOnFoot(pos, rot); }
    void PlayerStepOnJumper(const Vector3&) override {}
    void SetupDefaultActor() override;

    // People and things can be pulled, the player can't.
    bool IsCanStartRopeFly() const override { return false; }
    void StartRopeFly(const Vector3&, const Vector3&, RopeVisualController&) override {}

private:
    void OnStop() override;
    void InitBody();
    void OnAimInput(float value) { aimInput = value == 1.0f; }
    void OnSprintInput(float value) { sprintInput = value > 0.0f; }
    bool IsVehicle(int id) const;

    Inject<IDefaultUIController> defaultUIController;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IWaterManager> waterManager;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;
    InjectAll<IVehicleManager> vehicleManagers;

    // Set by designers
    AnimatorController* animatorController = nullptr;
    FlyParametrs flyParametrs;
    LayerMask predictionCollisionLayerMask; // of obstacles

    std::optional<FlyPlayerMovementController> movementController;
    bool aimInput = false;
    bool sprintInput = false;
    double takeOffEnd = 0.0;
    Vector3 flightVelocity; // in this step, before anything stopped it
    CollisionDetection oldCollisionDetectionMode{};
};
