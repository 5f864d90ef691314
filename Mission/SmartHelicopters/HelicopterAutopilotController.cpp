#include "Mission/SmartHelicopters/HelicopterAutopilotController.h"

#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/Vehicle/Weapon/Turret.h"

HelicopterAutopilotController::HelicopterAutopilotController(IHelicopterPresenter& presenter,
                                                             const IPoliceManager& policeManager,
                                                             const IPlayerManager& playerManager,
                                                             INPCShootManager& npcShootManager, const IWeapon* weapon,
                                                             int vehicleId, float heightAbovePlayer, LayerMask houses)
    : presenter(presenter), policeManager(policeManager), playerManager(playerManager),
      npcShootManager(npcShootManager), helicopter(*presenter.GetHelicopterVehicle()), vehicleId(vehicleId),
      heightAbovePlayer(heightAbovePlayer), houses(houses)
{
    config.weapon = weapon;
}

void HelicopterAutopilotController::Init()
{
    constexpr float warmEngine = 10.0f;
    helicopter.engineOn = true;
    helicopter.engineForce = warmEngine;
    helicopter.UpdateMoveParameters(0.0f);
    if (config.weapon)
        for (const Ref<Turret>& gun : presenter.GetMainGuns())
            if (!gun->FireTransforms().empty())
                gunsMuzzles.push_back(gun->FireTransforms().front().Get());
    isReady = true;
}

bool HelicopterAutopilotController::IsChasing() const
{
    constexpr int criminalStarsCount = 3;
    return isReady && policeManager.CurrentCriminalStars() >= criminalStarsCount;
}

void HelicopterAutopilotController::FixedUpdateProcess()
{
    if (!isReady)
        return;
    constexpr float climbRate = 8.0f; // metres a second

    HelicopterVehicleParent::Inputs sticks{.zInput = 1.0f};
    if (IsChasing())
        sticks = Chase();
    if (sticks.zInput > 0.0f && IsWayBlocked())
    {
        sticks.zInput = 0.0f;
        sticks.yInput = presenter.GetRigidBody().Velocity().y < climbRate ? 1.0f : 0.0f;
    }
    helicopter.SetInput(sticks);
}

HelicopterVehicleParent::Inputs HelicopterAutopilotController::Chase()
{
    constexpr float distanceToStop = 50.0f; // metres, as the next two
    constexpr float distanceToShoot = 60.0f;
    constexpr float rightHeight = 2.0f;
    constexpr float liftTime = 20.0f; // seconds, above the player; the farther, the faster

    const Vector3 position = presenter.GetPosition();
    const Vector3 hoverPoint = playerManager.GetPlayerPosition() + Vector3::Up * heightAbovePlayer;
    const Vector3 away = position - hoverPoint;
    if (away.Length() < distanceToShoot)
        FireRateControl();
    const bool maySink = away.y > 0.0f && !IsLow();
    const bool isAbove = IsAbovePlayer();
    const float liftSpeed = isAbove ? std::max(1.0f, std::abs(away.y) / liftTime) : 1.0f;
    const bool mustLift = std::abs(away.y) > rightHeight &&
                          std::abs(presenter.GetRigidBody().Velocity().y) < liftSpeed && (away.y < 0.0f || maySink);
    // Towers lead him far up. From there he sinks right above the player.
    const bool isInPlace = away.Length() < distanceToStop ? SeesPlayer() : maySink && isAbove;
    return {
        .yInput = mustLift ? -away.y / 100.0f : 0.0f,
        .zInput = isInPlace ? 0.0f : 1.0f,
        .camPos = position + away, // the nose points to the player
    };
}

// From right above he is content with the roof.
bool HelicopterAutopilotController::SeesPlayer() const
{
    const Vector3 way = playerManager.GetNPCTargetPosition() - presenter.GetPosition();
    return IsAbovePlayer() || !Physics::Raycast(presenter.GetPosition(), way, way.Length(), houses, Triggers::Ignored);
}

bool HelicopterAutopilotController::IsAbovePlayer() const
{
    constexpr float reach = 15.0f; // metres aside
    return (playerManager.GetNPCTargetPosition() - presenter.GetPosition()).Flat().Length() < reach;
}

bool HelicopterAutopilotController::IsWayBlocked() const
{
    constexpr float lookAhead = 35.0f; // metres, enough to stop; as the next
    constexpr float room = 3.0f;
    RaycastHit hit;
    return Physics::Sweep(QueryShape::Sphere(presenter.GetPosition() + Vector3::Up, room),
                          presenter.GetRootGameObject().Forward().Flat(), lookAhead, hit, houses, Triggers::Ignored);
}

bool HelicopterAutopilotController::IsLow() const
{
    constexpr float height = 6.0f; // metres
    return Physics::Raycast(presenter.GetPosition(), -Vector3::Up, height, houses, Triggers::Ignored);
}

void HelicopterAutopilotController::FireRateControl()
{
    constexpr float fireRate = 0.1f; // seconds
    if (!coolDown.IsOver())
        return;
    Shooting();
    coolDown.Start(fireRate);
}

void HelicopterAutopilotController::Shooting()
{
    const Vector3 target = playerManager.GetNPCTargetPosition();
    for (SceneObject* muzzle : gunsMuzzles)
    {
        const Vector3 from = muzzle->Position();
        npcShootManager.NPCShoot(vehicleId, config, *muzzle, from, (target - from).Normalised());
    }
}
