#include "Mission/SmartHelicopters/HelicopterAutopilotController.h"

#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/Vehicle/Weapon/Turret.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

HelicopterAutopilotController::HelicopterAutopilotController(IHelicopterPresenter& presenter,
                                                             const IPoliceManager& policeManager,
                                                             const IPlayerManager& playerManager,
                                                             INPCShootManager& npcShootManager, const IWeapon* weapon,
                                                             int vehicleId, float heightAbovePlayer)
    : presenter(presenter), policeManager(policeManager), playerManager(playerManager),
      npcShootManager(npcShootManager), helicopter(*presenter.GetHelicopterVehicle()), vehicleId(vehicleId),
      heightAbovePlayer(heightAbovePlayer)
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
    if (IsChasing())
        Chase();
    else
        helicopter.SetInput({.zInput = 1.0f});
}

void HelicopterAutopilotController::Chase()
{
    constexpr float distanceToStop = 50.0f; // metres, as the next two
    constexpr float distanceToShoot = 60.0f;
    constexpr float rightHeight = 2.0f;

    const Vector3 position = presenter.GetPosition();
    const Vector3 hoverPoint = playerManager.GetPlayerPosition() + Vector3::Up * heightAbovePlayer;
    const Vector3 away = position - hoverPoint;
    const bool mustLift = std::abs(away.y) > rightHeight && std::abs(presenter.GetRigidBody().Velocity().y) < 1.0f;
    helicopter.SetInput({
        .yInput = mustLift ? -away.y / 100.0f : 0.0f,
        .zInput = away.Length() < distanceToStop ? 0.0f : 1.0f,
        .camPos = position + away, // the nose points to the player
    });
    if (away.Length() < distanceToShoot)
        FireRateControl();
}

void HelicopterAutopilotController::FireRateControl()
{
    constexpr double fireRate = 0.1; // seconds
    if (Time::Now() <= lastShot + fireRate)
        return;
    Shooting();
    lastShot = Time::Now();
}

void HelicopterAutopilotController::Shooting()
{
    const Vector3 target = playerManager.GetPlayerPosition() + playerManager.GetNPCTargetOffset();
    for (SceneObject* muzzle : gunsMuzzles)
    {
        const Vector3 from = muzzle->Position();
        npcShootManager.NPCShoot(vehicleId, config, *muzzle, from, (target - from).Normalised());
    }
}
