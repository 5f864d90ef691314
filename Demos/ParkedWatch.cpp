// Who watches parked vehicles in long demos.

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Demos/HeldControls.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/TrafficManager/TrafficManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"

#include <algorithm>
#include <map>

namespace
{
// Complains about parked vehicles that move or lose health though nothing but people on foot can have touched them.
// Those on a balloon sway.
class ParkedWatch final : public Component
{
public:
    void Frame() override
    {
        if (!SceneContext::Find<ITrafficManager>() || Time::Scale() == 0.0f)
            return;
        const bool isStruck = IsAnyHeld({InputType::Shoot, InputType::Fire2, InputType::Interact, InputType::Ability1,
                                         InputType::Ability2, InputType::Ability3});
        if (isStruck || Bean<IBattlefieldManager>().GetBattlefieldsCount() > 0)
            lastTrouble = Time::Now();
        if (Time::Now() < nextLook)
            return;
        nextLook = Time::Now() + 1.0;
        std::map<int, IBaseNPCPresenter*> bosses; // their blasts reach far
        Bean<IBossManager>().GetPresenters(bosses);
        if (!bosses.empty())
            lastTrouble = Time::Now();
        if (Time::SinceSceneLoad() < 5.0)
            vehicles.clear(); // the IDs begin anew
        Look();
    }

private:
    static constexpr float PlayersReach = 150.0f; // metres: nobody sees what is farther away

    struct Vehicle
    {
        Vector3 place; // now
        bool moves = false;
        double lastTrouble = Time::Now(); // game time
        Vector3 parkingPlace;             // and its health, at that time
        float health = 0.0f;
    };

    static const VehicleStatus* RecordOfParked(int id)
    {
        if (const TrafficCar* car = Bean<TrafficManager>().FindCar(id))
            return car->parking ? car->status.get() : nullptr;
        return Bean<ISpecialVehicleManager>().GetSpecialVehicleStatus(id).get();
    }

    void Look()
    {
        std::map<int, Vehicle> seen;
        for (const IVehiclePresenter* body : Scenes::FindComponents<IVehiclePresenter>())
        {
            const auto known = vehicles.find(body->ID());
            Vehicle vehicle = known != vehicles.end() ? known->second : Vehicle{};
            const Vector3 place = body->GetPosition();
            vehicle.moves = Distance(std::exchange(vehicle.place, place), place) > 0.3f; // a tank presses slowly
            if (body->GetRootGameObject().Up().y < 0.9f)
                vehicle.lastTrouble = Time::Now(); // it gets back onto its wheels
            seen[body->ID()] = vehicle;
        }
        const Vector3 player = Bean<IPlayerManager>().GetPlayerPosition();
        for (auto& [id, vehicle] : seen)
            if (const VehicleStatus* record = RecordOfParked(id);
                record && !record->aerostatController && Distance(vehicle.place, player) < PlayersReach)
                Check(id, vehicle, *record, seen);
            else
                vehicle.lastTrouble = Time::Now();
        vehicles = std::move(seen);
    }

    void Check(int id, Vehicle& vehicle, const VehicleStatus& record, const std::map<int, Vehicle>& all) const
    {
        const auto comesNear = [&](const auto& other)
        { return other.first != id && other.second.moves && Distance(other.second.place, vehicle.place) < 25.0f; };
        if (std::ranges::any_of(all, comesNear))
            vehicle.lastTrouble = Time::Now();
        const float way = Distance(vehicle.place, vehicle.parkingPlace);
        const float loss = vehicle.health - record.currentHealth;
        constexpr double calm = 10.0; // seconds; a barrel burns for a while before it blows up
        const bool isLeftAlone = Time::Now() - std::max(vehicle.lastTrouble, lastTrouble) > calm;
        if (isLeftAlone && way < 0.5f && loss < 5.0f)
            return;
        if (isLeftAlone)
            Log::Error("{:.0f}: {} {} at {:.1f} {:.1f} {:.1f} was moved by {:.1f} m and has lost {:.0f} of its health",
                       Time::UnscaledNow(), record.info->GetName(), id, vehicle.place.x, vehicle.place.y,
                       vehicle.place.z, way, loss);
        vehicle.parkingPlace = vehicle.place;
        vehicle.health = record.currentHealth;
    }

    double nextLook = 0.0; // game time, as the next
    double lastTrouble = 0.0;
    std::map<int, Vehicle> vehicles; // by ID
};
const ComponentClass<ParkedWatch> componentClass{"ParkedWatch"};
}
