#pragma once

#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/Vehicle/VehicleStatus.h"

class IComplexCarPresenter;
class INPCShootManager;
class IPlayerManager;

// The gunner of a car with an AI driver: turns its main guns to the player and fires them.
class VehicleWeaponController
{
public:
    VehicleWeaponController(IComplexCarPresenter& presenter, IPlayerManager& playerManager,
                            INPCShootManager& npcShootManager, std::shared_ptr<VehicleStatus> carStatus,
                            NPCWeaponConfig config);

    // To be called again once a new driver sits in the car.
    void Init();

    // Once a physics step.
    void FixedUpdateProcess();

    // With each gun that is ready, aims well enough and sees the player.
    void Fire();

private:
    bool CanServe() const;
    void Shoot(const Turret& gun);
    bool SeesPlayer(const SceneObject& muzzle) const;

    IComplexCarPresenter& presenter;
    IPlayerManager& playerManager;
    INPCShootManager& npcShootManager;
    std::shared_ptr<VehicleStatus> carStatus;
    NPCWeaponConfig config;

    float shotPeriod = 1.0f;             // seconds
    std::vector<ShotCoolDown> coolDowns; // by gun
    bool isReady = false;
};
