#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/NPC/NPCWeaponConfig.h"

#include <vector>

class HelicopterVehicleParent;
class IHelicopterPresenter;
class INPCShootManager;
class IPlayerManager;
class IPoliceManager;
class SceneObject;

// The pilot of a police helicopter: comes for a badly wanted player, hangs above him and shoots. Otherwise he flies
// away.
class HelicopterAutopilotController
{
public:
    // A helicopter without a weapon only watches.
    HelicopterAutopilotController(IHelicopterPresenter& presenter, const IPoliceManager& policeManager,
                                  const IPlayerManager& playerManager, INPCShootManager& npcShootManager,
                                  const IWeapon* weapon, int vehicleId, float heightAbovePlayer);

    // Starts the engine; it is warm.
    void Init();

    // Once a physics step, just before that of the helicopter.
    void FixedUpdateProcess();

    bool IsChasing() const;

private:
    void Chase();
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

    std::vector<SceneObject*> gunsMuzzles; // one of each gun
    bool isReady = false;
    double lastShot = 0.0; // game seconds
};
