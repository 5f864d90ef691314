#include "Mission/Vehicle/VehicleBoarding.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/Vehicle/Aircraft/IAircraftPlayerActor.h"
#include "Mission/Vehicle/Car/GoToCarPlayerActor/IGoToCarPlayerActor.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPlayerActor.h"
#include "Mission/Vehicle/Tank/TankPlayerActor/ITankPlayerActor.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"

#include <limits>

VehicleBoarding::VehicleBoarding() = default;
VehicleBoarding::~VehicleBoarding() = default;

IVehicleManager* VehicleBoarding::FindOwner(int vehicleId) const
{
    for (IVehicleManager* manager : vehicleManagers)
        if (manager->IsContainsParentId(vehicleId))
            return manager;
    return nullptr;
}

bool VehicleBoarding::IsPossible(int vehicleId) const
{
    const IVehicleManager* owner = FindOwner(vehicleId);
    return owner && owner->IsPlayerCanGetInVehicle(vehicleId);
}

int VehicleBoarding::ChooseFrom(const std::vector<int>& vehicleIds, const SceneObject& player) const
{
    constexpr float DegreesPerMetre = 30.0f; // a bicycle at hand counts more than a car behind it
    int best = -1;
    float smallest = std::numeric_limits<float>::max();
    for (const int id : vehicleIds)
    {
        Vector3 position;
        Quaternion rotation;
        float distance = 0.0f;
        if (!IsPossible(id) || !FindOwner(id)->GetVehiclePositionAndRotation(id, position, rotation) ||
            !FindOwner(id)->GetDistance(id, player.Position(), distance))
            continue;
        const float angle = Angle(player.Forward(), (position - player.Position()).Flat());
        const float effort = angle + distance * DegreesPerMetre;
        if (effort < smallest)
        {
            smallest = effort;
            best = id;
        }
    }
    return best;
}

IBoardingPlayerActor& VehicleBoarding::ActorFor(int vehicleId) const
{
    const auto* owner = dynamic_cast<const ISpecialVehicleManager*>(FindOwner(vehicleId));
    if (!owner)
        return *goToCarPlayerActor;
    switch (owner->GetSpecialVehicleStatus(vehicleId)->info->prototype)
    {
    case VehiclePrototype::Heli:
        return *helicopterPlayerActor;
    case VehiclePrototype::Aircraft:
        return *aircraftPlayerActor;
    default:
        return *tankPlayerActor;
    }
}
