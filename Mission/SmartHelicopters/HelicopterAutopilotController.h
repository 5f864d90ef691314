#pragma once

#include "Engine/Objects/Layers.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

#include <vector>

class IHelicopterPresenter;
class INPCShootManager;
class IPlayerManager;
class IPoliceManager;
class SceneObject;

// The pilot of a police helicopter: comes for a badly wanted player, over the roofs, hangs above him and shoots.
// Otherwise he flies away.
class HelicopterAutopilotController
{
public:
    // A helicopter without a weapon only watches.
    HelicopterAutopilotController(IHelicopterPresenter& presenter, const IPoliceManager& policeManager,
                                  const IPlayerManager& playerManager, INPCShootManager& npcShootManager,
                                  const IWeapon* weapon, int vehicleId, float heightAbovePlayer, LayerMask houses);

    // Starts the engine; it is warm.
    void Init();

    // Once a physics step, just before that of the helicopter.
    void FixedUpdateProcess();

    bool IsChasing() const;

private:
    HelicopterVehicleParent::Inputs Chase();
    bool SeesPlayer() const;
    bool IsAbovePlayer() const;
    bool IsWayBlocked() const;
    bool IsLow() const;
    void FireRateControl();
    void Shooting();

    IHelicopterPresenter& presenter;
    const IPoliceManager& policeManager;
    const IPlayerManager& playerManager;
    INPCShootManager& npcShootManager;
    HelicopterVehicleParent& helicopter;
    NPCWeaponConfig config;
    int vehicleId;
    float heightAbovePlayer; // metres
    LayerMask houses;        // and whatever else he must not fly into

    std::vector<SceneObject*> gunsMuzzles; // one of each gun
    bool isReady = false;
    ShotCoolDown coolDown;
};
