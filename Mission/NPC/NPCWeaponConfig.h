#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Mission/PlayerShoot/ShotCoolDown.h"

class IWeapon;

// A weapon that a character carries, and what it is doing with it. Times are game time, -1 for not at all.
struct NPCWeaponConfig
{
    virtual ~NPCWeaponConfig() = default;

    // With more clips than anybody fires.
    void Load(const IWeapon& newWeapon);

    const IWeapon* weapon = nullptr;
    Vector3 positionOffset; // in the hand
    Quaternion rotationOffset;
    int existingAmmo = 0;  // besides the clip
    int cartridgeAmmo = 0; // in the clip
    float lastShootTime = 0.0f;
    ShotCoolDown coolDown;
    bool rechargeInProgress = false;
    float rechargeStartTime = -1.0f;
    float shootSpeed = 1.0f;  // shots a second
    float reloadSpeed = 1.0f; // clips a second
    bool changeWeaponInProgress = false;
    float changeWeaponStartTime = -1.0f;
};
