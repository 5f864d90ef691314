#pragma once

#include "Engine/Maths/Vector.h"
#include "Mission/Fraction/FractionType.h"

#include <string_view>

// What happens in the game, told to the running quest. Each wants to know of some of it.
class IQuestAction
{
public:
    virtual ~IQuestAction() = default;

    // ownerID: the victim; otherID: who did it, -1 for nobody.
    virtual void NpcKilledAction(int /*ownerID*/, int /*otherID*/, const Vector3& /*pos*/, FractionType /*fraction*/) {}
    virtual void NPCChangeHPAction(int /*ownerID*/, int /*otherID*/, const Vector3& /*pos*/, FractionType /*fraction*/,
                                   float /*currentHP*/, float /*maxHP*/)
    {
    }

    virtual void PickUpTaskItemAction(std::string_view /*pickupName*/, int /*amount*/) {}
    virtual void RemoveItemById(int /*id*/) {}

    // carName: its catalogue name.
    virtual void PlayerGetInVehicleQuestAction(int /*idCar*/, std::string_view /*carName*/) {}
    virtual void PlayerGetOutVehicleQuestAction(const Vector3& /*pos*/) {}

    virtual void VehicleWasDestroy(int /*vehicleID*/) {}
    virtual void VehicleChangeHPAction(int /*ownerID*/, int /*otherID*/, float /*currentHP*/, float /*maxHP*/) {}
    virtual void VehicleWasAttachAerostat(int /*vehicleID*/) {}
    virtual void VehicleWasDetachAerostat(int /*vehicleID*/) {}
    virtual void VehicleRemoveFromInactiveSector(int /*vehicleID*/) {}

    // The player ties a rope to the balloon of an object, and loses it again.
    virtual void AerostatBind(int /*objectId*/) {}
    virtual void AerostatBrakeBind(int /*objectId*/) {}

    virtual void PlayerWasDie() {}
    virtual void PlayerResurrect() {}

    virtual void FinishMiniGame(bool /*result*/, int /*score*/) {}
    virtual void AddScore(int /*score*/) {}
    virtual void BossKilledAction(int /*bossID*/) {}
};
