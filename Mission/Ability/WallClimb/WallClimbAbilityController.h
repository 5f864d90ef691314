#pragma once

#include "Mission/Ability/BaseAbility.h"

class IAvailableToClimbActor;
class IInputManager;
class IInventoryManager;
class IPlayerManager;
class IStaticColliderManager;
class IWallClimbPlayerActor;
class IWaterManager;
class WallClimbAbilityParametrs;
struct RaycastHit;

// Looks for walls in front of the player. Who jumps or falls along one clings to it, and climbs as long as there is
// one.
class WallClimbAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) override;
    void OnActorChange(IPlayerActor* newActor) override;
    void ProcessUpdate() override;

protected:
    void Activated() override;
    void Deactivated() override;

private:
    void OnJump(float value);
    void UpdateXInput(float value);

    bool IsOnGround() const;
    bool IsAtSurfaceOfWater() const;
    bool FindWall(RaycastHit& wall);
    bool FindWallWhileClimbing(RaycastHit& wall);
    bool CastWallRay(const Vector3& origin, const Vector3& direction, RaycastHit& hit) const;

    void StartClimbing();
    void StopClimbing();

    IInputManager* inputManager = nullptr;
    IStaticColliderManager* staticColliderManager = nullptr;
    IWaterManager* waterManager = nullptr;
    IInventoryManager* inventoryManager = nullptr;
    IPlayerManager* playerManager = nullptr;
    IWallClimbPlayerActor* wallClimbPlayerActor = nullptr;
    const WallClimbAbilityParametrs* parametrs = nullptr;

    IPlayerActor* currentActor = nullptr;
    IAvailableToClimbActor* availableToClimbActor = nullptr; // the current one, if it can

    // Stays until there is no wall any more, however the climb has ended: so nobody clings again at once.
    bool isClimbing = false;
    bool onGround = false;
    float canClimbTimer = 0.0f; // seconds without a look at walls
    float xDirection = 0.0f;    // the last one in which the player went
};
