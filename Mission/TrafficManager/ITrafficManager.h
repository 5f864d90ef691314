#pragma once

#include "Mission/RoadMap/RoadPoint.h"
#include "Mission/Vehicle/IVehicleManager.h"

#include <string_view>

class AnimatorController;
class NPCStatus;
class SceneObject;

// The cars that fill the streets, driving and parked.
class ITrafficManager : public virtual IVehicleManager
{
public:
    // Of the roads for cars; none when there is no such point.
    virtual const RoadPoint* GetRandomRoadPointInactiveSector() = 0;
    virtual const RoadPoint* GetNearestRoadPoint(const Vector3& position) const = 0;

    // Adds the places for parked cars in the active sectors.
    virtual void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& roadPoints) const = 0;

    // For a car with an AI driver who wants to drive on like everybody: where he best comes back to a lane, and whether
    // he is on one and along it, so that the traffic can take him.
    virtual const RoadPoint* FindWayBack(const Vector3& position, const Vector3& forward) const = 0;
    virtual bool IsOnLane(const Vector3& position, const Vector3& forward) const = 0;

    // The same place on the side of the street where one drives that way; unchanged away from streets.
    virtual Vector3 KeepRight(const Vector3& position, const Vector3& forward) const = 0;

    // Whether the player sees a car that stands there.
    virtual bool IsInSight(const Vector3& position, const Vector3& forward) const = 0;

    // For characters who take a parked car: those that they may take, and the steps on the way.
    virtual std::vector<int> GetParkedCarsForBoarding() const = 0;
    // One of them that somebody has left in the street; -1 for none.
    virtual int FindCarInTheWay() const = 0;

    // Returns the controller for this character's seated body.
    virtual AnimatorController* PrepareCarForBoarding(int carId, std::string_view npcName) = 0;
    virtual void BoardingInCar(int carId) = 0;
    virtual void CancelBoarding(int carId) = 0; // anybody may take it again
    virtual bool GetCarDoorState(int carId, int seat) const = 0;
    virtual void SetCarDoorState(int carId, int seat, bool open) = 0;

    // Where one stands to open the door.
    virtual bool GetCarDoorOpenParameters(int carId, int seat, Vector3& position, Quaternion& rotation) const = 0;

    // The character drives off, alone. The model goes back to the pool.
    virtual void SetNpcAsDriver(int carId, std::shared_ptr<NPCStatus> npcStatus, SceneObject& npcModel) = 0;
};
