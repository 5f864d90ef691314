#include "Mission/Ability/WallClimb/WallClimbAbilityController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Ability/AbilityClass.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Ability/WallClimb/WallClimbAbilityParametrs.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/StaticColliders/IStaticColliderManager.h"
#include "Mission/Water/IWaterManager.h"

#include <cmath>

static const AbilityClass<WallClimbAbilityController> abilityClass{"WallClimbAbilityController"};

namespace
{
constexpr float TopUpRaycastOffset = 1.7f; // metres above the feet, as the next
constexpr float BotUpRaycastOffset = 0.2f;
constexpr float SideAngleRaycastOffset = 0.45f; // metres aside for each one ahead
constexpr float MaxSurfaceNormalY = 0.5f;       // of what is still a wall
constexpr float BoundaryOffset = 1.5f;          // metres above a swimmer's feet, where there is air
constexpr float MinVerticalSpeed = 1.0f;        // metres a second, up or down, of those who cling
constexpr float GroundRayOffset = 0.1f;         // metres, as the next
constexpr float ClimbGroundDistance = 0.5f;
}

void WallClimbAbilityController::Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs)
{
    inputManager = &context.GetBean<IInputManager>();
    staticColliderManager = &context.GetBean<IStaticColliderManager>();
    waterManager = &context.GetBean<IWaterManager>();
    inventoryManager = &context.GetBean<IInventoryManager>();
    playerManager = &context.GetBean<IPlayerManager>();
    wallClimbPlayerActor = &context.GetBean<IWallClimbPlayerActor>();
    parametrs = dynamic_cast<const WallClimbAbilityParametrs*>(abilityParametrs);
    if (!parametrs)
        throw std::invalid_argument("Climbing needs WallClimbAbilityParametrs");
}

void WallClimbAbilityController::Activated()
{
    inputManager->SubscribeToInputEvent(InputType::Jump, this, &WallClimbAbilityController::OnJump);
    inputManager->SubscribeToInputEvent(InputType::HorizontalMove, this, &WallClimbAbilityController::UpdateXInput,
                                        true);
}

void WallClimbAbilityController::Deactivated()
{
    inputManager->UnsubscribeFromInputEvent(InputType::Jump, this, &WallClimbAbilityController::OnJump);
    inputManager->UnsubscribeFromInputEvent(InputType::HorizontalMove, this, &WallClimbAbilityController::UpdateXInput);
    StopClimbing();
}

void WallClimbAbilityController::OnActorChange(IPlayerActor* newActor)
{
    currentActor = newActor;
    availableToClimbActor = dynamic_cast<IAvailableToClimbActor*>(newActor);
}

// Input

void WallClimbAbilityController::OnJump(float value)
{
    if (value != 1.0f || !isClimbing)
        return;
    StopClimbing();
    canClimbTimer += parametrs->breakClimbOnJumpTime;
}

void WallClimbAbilityController::UpdateXInput(float value)
{
    if (value != 0.0f)
        xDirection = value;
}

// Each frame

void WallClimbAbilityController::ProcessUpdate()
{
    if (canClimbTimer > 0.0f)
    {
        canClimbTimer -= Time::Delta();
        return;
    }
    onGround = IsOnGround();
    RaycastHit wall;
    const bool canClimbing = !onGround && !inventoryManager->WeaponIsReloading() && FindWall(wall);
    if (isClimbing && canClimbing)
        wallClimbPlayerActor->WallInfo(wall.normal, wall.distance);
    else if (isClimbing)
        StopClimbing();
    else if (canClimbing && (std::abs(playerManager->GetPlayerVelocity().y) > MinVerticalSpeed || IsAtSurfaceOfWater()))
        StartClimbing();
}

void WallClimbAbilityController::StartClimbing()
{
    if (!availableToClimbActor || !availableToClimbActor->IsCanStartClimb())
        return;
    isClimbing = true;
    availableToClimbActor->StartClimb(*parametrs);
}

void WallClimbAbilityController::StopClimbing()
{
    isClimbing = false;
    if (currentActor == wallClimbPlayerActor)
        wallClimbPlayerActor->StopClimbing(onGround);
}

bool WallClimbAbilityController::IsOnGround() const
{
    RaycastHit ground;
    return Physics::Raycast(playerManager->GetPlayerTransform().Position() + Vector3::Up * GroundRayOffset,
                            -Vector3::Up, ClimbGroundDistance, ground, playerManager->GetGroundedLayerMask()) &&
           !ground.collider->IsTrigger();
}

bool WallClimbAbilityController::IsAtSurfaceOfWater() const
{
    const Vector3 position = playerManager->GetPlayerTransform().Position();
    return waterManager->IsInWater(position) && !waterManager->IsInWater(position + Vector3::Up * BoundaryOffset);
}

// Walls

bool WallClimbAbilityController::CastWallRay(const Vector3& origin, const Vector3& direction, RaycastHit& hit) const
{
    return Physics::Raycast(origin, direction, parametrs->startClimbDistance, hit, parametrs->layerMask,
                            Triggers::Ignored) &&
           staticColliderManager->ColliderIsStatic(*hit.collider);
}

bool WallClimbAbilityController::FindWall(RaycastHit& wall)
{
    if (isClimbing)
        return FindWallWhileClimbing(wall);
    const SceneObject& body = playerManager->GetPlayerTransform();
    return CastWallRay(body.Position() + body.Up() * TopUpRaycastOffset, body.Forward().Flat(), wall) &&
           CastWallRay(body.Position() + body.Up() * BotUpRaycastOffset, body.Forward(), wall);
}

bool WallClimbAbilityController::FindWallWhileClimbing(RaycastHit& wall)
{
    const SceneObject& body = playerManager->GetPlayerTransform();
    const Vector3 forward = body.Forward();
    const Vector3 right = body.Right();
    const Vector3 top = body.Position() + body.Up() * TopUpRaycastOffset;
    const bool isWallAbove = CastWallRay(top, forward.Flat(), wall) && std::abs(wall.normal.y) < MaxSurfaceNormalY;
    const bool isWallBelow = CastWallRay(body.Position() + body.Up() * BotUpRaycastOffset, forward, wall);

    if (isWallAbove)
    {
        // A corner inwards goes before what is ahead.
        RaycastHit side;
        const bool isCorner =
            CastWallRay(top + forward * (parametrs->climbDistance * 0.5f), xDirection > 0.0f ? right : -right, side);
        if (isCorner)
            wall = side;
        return isCorner || isWallBelow;
    }
    if (isWallBelow)
    {
        wallClimbPlayerActor->JumpOnRoof();
        canClimbTimer += parametrs->breakClimbOnJumpTime;
        return false;
    }
    // Round a corner outwards.
    const float aside = xDirection < 0.0f ? SideAngleRaycastOffset : -SideAngleRaycastOffset;
    return CastWallRay(top, forward + right * aside, wall);
}
