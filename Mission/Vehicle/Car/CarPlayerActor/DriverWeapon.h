#pragma once

#include "Bindero/Core/Inject.h"

class HumanoidInVehicleIKController;
class ICameraManager;
class ICarView;
class IInventoryManager;
class IPlayerManager;
class IPlayerShootManager;
class ISoundManager;
class IWeapon;
class SceneObject;
class VehicleInfo;

// What the player's hand holds at the wheel, and where he aims it.
class DriverWeapon final
{
public:
    explicit DriverWeapon(HumanoidInVehicleIKController& body);

    // He got in.
    void TakeAlong(const VehicleInfo& car, const SceneObject& carRoot);

    void Change(const IWeapon* weapon);
    void BeginReload();
    void EndReload();
    void Aim(bool wanted);

    // Once a frame.
    void Process();

private:
    void Apply(const IWeapon* weapon);
    void SetupBounds(const VehicleInfo& car, const SceneObject& carRoot);

    HumanoidInVehicleIKController& vehicleIkController;

    Inject<ICameraManager> cameraManager;
    Inject<ICarView> carView;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPlayerShootManager> shootManager;
    Inject<ISoundManager> soundManager;

    bool hasRangeWeapon = false; // that shoots from a car
    bool isAimed = false;
};
