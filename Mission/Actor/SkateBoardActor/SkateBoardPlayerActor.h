#pragma once

#include "Common/Clothes/ClothesSlot.h"
#include "Mission/Actor/ArmedPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/SkateBoardMovementController.h"
#include "Mission/Vehicle/VehicleBoarding.h"

#include <optional>

class Animator;
class AnimatorController;
class ISkateboardUIController;
class ISkateboardView;
class ISlotsManager;
class IStatsManager;
class IWaterManager;
class SkateBoardInfo;

// The player rides the skateboard that is worn on the back otherwise, and may shoot on the way.
class SkateBoardPlayerActor final : public ArmedPlayerActor, public ISkateBoardPlayerActor, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override;
    void Describe(Fields& fields) override;

    void Play() override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void OnPlayerTriggerEnter(Collider& col) override;
    void OnPlayerTriggerExit(Collider& col) override;
    bool IsCanShoot() const override { return HasRangeWeapon(); }
    bool IsOnGround() const override { return movementController->IsOnGround(); }
    bool TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(const Vector3& force) override;
    void OnRedressFinished() override;
    void SetupDefaultActor() override;

private:
    void OnStop() override;
    void OnJumpInput(float value) { run.jumpInput = value == 1.0f; }
    void OnInteractInput(float value);
    void ApplyWeapon(const IWeapon& weapon) override;

    bool CanEquip() const;
    void InitBody();

    // Moves the board between the back and the feet. TakeBoard is false without one.
    bool TakeBoard(int animation);
    void PutBoardBack();
    Animator* MoveBoard(ClothesSlot from, ClothesSlot to) const;

    void GetOff();
    void GoOnAfterGettingOff();
    void OnLanding();
    void SoundWheels();

    Inject<ISlotsManager> slotsManager;
    Inject<IStatsManager> statsManager;
    Inject<IWaterManager> waterManager;
    Inject<ISkateboardView> skateboardView;
    Inject<ISkateboardUIController> skateboardUIController;
    VehicleBoarding vehicleBoarding;

    // Set by designers
    AnimatorController* animatorController = nullptr;
    PhysicsMaterial* skateBoardFrictionMaterial = nullptr;
    PhysicsMaterial* highFrictionMaterial = nullptr;

    std::optional<SkateBoardMovementController> movementController;

    struct Run
    {
        const SkateBoardInfo* skateBoard = nullptr; // none until it is under the feet
        int lastVehicleID = -1;                     // of the vehicle that can be entered here, -1 for none
        int wheelSoundID = -1;
        float fallVelocity = 0.0f; // metres a second, the fastest since the wheels left the ground
        bool jumpInput = false;
        bool inAirFromJumper = false;
        bool isUnEquipping = false; // steps off the board
    };
    Run run;
};
