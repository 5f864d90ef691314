// How the traffic flows in the demos "Flow" and "Long/Flow".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Answers.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Pedestrian/PedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/VehicleStatus.h"

#include <algorithm>
#include <array>
#include <limits>
#include <map>
#include <utility>

namespace
{
// Tells how fast the cars around the player drive, and what those that stand wait for. Can disturb them.
class FlowWatch final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("start", start)("place", place)("secondsBetweenReports", secondsBetweenReports);
        fields("leastSpeed", leastSpeed)("mostAccidents", mostAccidents)("mostPatience", mostPatience);
        fields("secondsBetweenHits", hits.pause)("secondsBetweenThefts", thefts.pause);
        fields("secondsBetweenWrecks", wrecks.pause);
    }

    void Frame() override
    {
        const double now = Time::UnscaledNow();
        if (now < nextLook || !SceneContext::Find<IPlayerManager>())
            return;
        nextLook = now + 1.0;
        AnswerGame();
        if (nextReport == 0.0)
            return Settle(now);
        if (Time::Scale() > 0.0f)
            Look();
        if (hits.IsDue(now))
            Damage(10.0f);
        if (thefts.IsDue(now))
            Steal();
        if (wrecks.IsDue(now))
            Damage(100'000.0f);
        if (now >= nextReport)
            Report(now);
    }

private:
    struct Deed
    {
        float pause = 0.0f; // seconds between two, 0 for never
        double next = 0.0;

        bool IsDue(double now)
        {
            if (pause == 0.0f || now < next)
                return false;
            return std::exchange(next, now + pause) > 0.0;
        }
    };

    struct Car
    {
        Vector3 place;
        ICarPresenter* view = nullptr;
        double lastMove = 0.0; // game time
        bool isMoving = true;
        bool isInLane = true; // drives as one of many, neither pushed nor looking for its way
    };

    void Settle(double now)
    {
        if (now < start)
            return;
        auto& player = Bean<IPlayerManager>();
        auto& quality = Bean<IQualityManager>();
        quality.SetConfig(quality.GetConfigsCount() - 1);
        Bean<IAdsManager>().MakeAdsFree();
        Bean<IPoliceManager>().ToggleFreezeCriminalPoints(true);
        player.FreezeHp(true);
        if (place)
            player.TeleportPlayer(place->Position(), place->Rotation(), true);
        nextReport = now + secondsBetweenReports;
    }

    void Look()
    {
        const Vector3 player = Bean<IPlayerManager>().GetPlayerPosition();
        const std::vector<IVehicleManager*> owners = SceneContext::Instance().GetBeans<IVehicleManager>();
        std::map<int, Car> seen;
        for (IVehiclePresenter* vehicle : Scenes::FindComponents<IVehiclePresenter>())
        {
            auto* car = dynamic_cast<ICarPresenter*>(vehicle);
            std::vector<int> crew;
            for (IVehicleManager* owner : owners)
                if (car && owner->IsContainsParentId(car->ID()) && owner->GetChildrensIds(car->ID(), crew))
                    seen[car->ID()] = {.place = car->GetPosition(),
                                       .view = car,
                                       .lastMove = Time::Now(),
                                       .isInLane = dynamic_cast<const ISimpleCarPresenter*>(car) != nullptr};
        }
        for (auto& [id, car] : seen)
            if (const auto before = cars.find(id); before != cars.end())
                Compare(car, before->second);
        for (const auto& [id, car] : seen)
        {
            const auto before = cars.find(id);
            if (before == cars.end() || Distance(car.place, player) > AroundPlayer)
                continue;
            way += Distance(car.place, before->second.place);
            ++looks[car.isMoving ? "drives" : CauseFor(seen, car, 0)];
        }
        cars = std::move(seen);
        ++lookCount;
        for (const PedestrianContainer& person : Scenes::FindComponent<PedestrianManager>()->All())
        {
            ++peopleCount;
            gatheredCount += Distance(person.Position(), player) < BesidePlayer;
        }
    }

    void Compare(Car& car, const Car& before)
    {
        car.isMoving = Distance(car.place, before.place) > StandingSpeed;
        if (!car.isMoving)
            car.lastMove = before.lastMove;
        longestStop = std::max(longestStop, Time::Now() - car.lastMove);
        accidentCount += before.isInLane && !car.isInLane;
    }

    // What stands before it; in a queue what stands before the first.
    std::string CauseFor(const std::map<int, Car>& all, const Car& car, int queue) const
    {
        const std::string suffix = queue > 0 ? ", in the queue" : "";
        if (!dynamic_cast<const ISimpleCarPresenter*>(car.view))
            return (dynamic_cast<const IComplexCarPresenter*>(car.view) ? "AI driver" : "bump") + suffix;
        constexpr Vector3 half{1.2f, 0.4f, 1.6f}; // metres; before the longest and the shortest
        const Vector3 ahead = car.place + car.view->ForwardDir() * 3.6f + Vector3::Up * 0.7f;
        std::array<Collider*, 16> touched;
        const int count = Physics::Overlap(QueryShape::Box(ahead, half, car.view->GetRotation()), touched, obstacles,
                                           Triggers::Ignored);
        std::string cause = "nothing";
        for (const Collider* collider : std::span(touched).first(count))
        {
            const auto* entity = collider->OnRoot<IWithID>();
            if (entity && entity->ID() == car.view->ID())
                continue;
            if (lights.Has(collider->Object().Layer()))
                return "red light" + suffix;
            const auto other = entity ? all.find(entity->ID()) : all.end();
            if (other != all.end())
            {
                if (other->second.isMoving)
                    return "car that drives" + suffix;
                if (queue < 8)
                    return CauseFor(all, other->second, queue + 1);
                return "ring";
            }
            cause = collider->OnRoot<IVehiclePresenter>() ? "empty car"
                    : entity && entity->ID() == Bean<IPlayerManager>().GetPlayerID()
                        ? "player"
                        : (entity ? "person" : collider->Object().Name());
        }
        return cause + suffix;
    }

    void Report(double now)
    {
        nextReport = now + secondsBetweenReports;
        int all = 0;
        for (const auto& [cause, count] : looks)
            all += count;
        const float speed = way / static_cast<float>(std::max(all, 1));
        Log::Info("{:.0f}: {:.1f} cars drive around the player, at {:.2f} m/s; {:.0f} people walk, {:.1f} beside him",
                  now, static_cast<float>(all) / static_cast<float>(lookCount), speed,
                  static_cast<float>(peopleCount) / static_cast<float>(lookCount),
                  static_cast<float>(gatheredCount) / static_cast<float>(lookCount));
        Log::Info("  {} were pushed or lost their way; the longest stood for {:.0f} s", accidentCount, longestStop);
        std::vector<std::pair<int, std::string>> table;
        for (const auto& [cause, count] : looks)
            table.emplace_back(count, cause);
        std::ranges::sort(table, std::greater{});
        for (const auto& [count, cause] : table)
            Log::Info("  {:5.1f} % {}", 100.0f * static_cast<float>(count) / static_cast<float>(all), cause);
        if (speed < leastSpeed)
            Log::Error("The traffic should drive at {} m/s", leastSpeed);
        if (accidentCount > mostAccidents || longestStop > mostPatience)
            Log::Error("No more than {} cars should have an accident, and none stand for {} s", mostAccidents,
                       mostPatience);
        looks.clear();
        way = 0.0f;
        longestStop = 0.0;
        lookCount = peopleCount = gatheredCount = accidentCount = 0;
    }

    // One of the driving cars near the player, none when there is none.
    int DrawCar() const
    {
        if (cars.empty())
            return -1;
        return std::next(cars.begin(), Random::Range(0, static_cast<int>(cars.size())))->first;
    }

    void Damage(float damage) const
    {
        const int id = DrawCar();
        if (id < 0)
            return;
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit({.ownerId = id,
                                                                    .otherId = Bean<IPlayerManager>().GetPlayerID(),
                                                                    .damage = damage,
                                                                    .damageType = DamageType::Bullet,
                                                                    .hitPos = cars.at(id).place,
                                                                    .hitDir = Vector3::Forward});
    }

    // Pulls the crew out and leaves the car where it is.
    void Steal() const
    {
        const int id = DrawCar();
        for (IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
            if (owner->IsContainsParentId(id))
            {
                const std::shared_ptr<VehicleStatus> status = owner->RemoveVehicleControl(id);
                for (const auto& person : status->npcStatus)
                    if (person && !person->isDead)
                        Bean<INPCManager>().SpawnSmartNPC(person->npcInfo->GetName(),
                                                          status->lastWorldPosition +
                                                              status->lastWorldRotation * Vector3{-2.0f, 0.2f, 0.0f},
                                                          status->lastWorldRotation);
                status->npcStatus.clear();
                return Bean<ITrafficManager>().AddVehicleControl(status);
            }
    }

    static constexpr float StandingSpeed = 0.3f;  // metres a second
    static constexpr float AroundPlayer = 150.0f; // metres, as the next
    static constexpr float BesidePlayer = 4.0f;

    // Set by designers
    double start = 5.0;     // seconds of real time
    Ref<SceneObject> place; // where the player stands, none leaves him where he is
    float secondsBetweenReports = 60.0f;
    float leastSpeed = 0.0f;                                // metres a second
    int mostAccidents = std::numeric_limits<int>::max();    // between two reports
    float mostPatience = std::numeric_limits<float>::max(); // seconds that a car may stand
    Deed hits;
    Deed thefts;
    Deed wrecks;

    const LayerMask lights = Layers::Mask({"CarBarriers"});
    const LayerMask obstacles = Layers::Mask({"CarBarriers", "Default-IgnoreCameraCollision", "IgnoreWheelController",
                                              "Player", "NPC"}); // what cars stop for
    double nextLook = 0.0;
    double nextReport = 0.0;
    std::map<int, Car> cars;          // a second ago
    std::map<std::string, int> looks; // how often a car stood for what
    float way = 0.0f;                 // of all together
    int lookCount = 0;
    int peopleCount = 0;
    int gatheredCount = 0;
    int accidentCount = 0;
    double longestStop = 0.0; // seconds
};
const ComponentClass<FlowWatch> componentClass{"FlowWatch"};
}
