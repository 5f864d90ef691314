// Who watches the city in the demo "Long/Everything".

#include "Bindero/Core/SceneContext.h"
#include "Common/Pool/PoolManager.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Sound/AudioSource.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Pedestrian/PedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/IEntityProcessor.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"

#include <fmt/ranges.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <functional>
#include <map>
#include <set>

namespace
{
// Complains about a play that stands still, about things that are nowhere, about cars and people that stay where they
// are though nobody is in their way, and about whatever there is more and more of.
class CityWatch final : public Component
{
public:
    void Describe(Fields& fields) override { fields("longestStop", longestStop); }

    void Frame() override
    {
        const double now = Time::UnscaledNow();
        if (now < nextLook)
            return;
        nextLook = now + 1.0;
        CheckPlaces();
        CheckPlayer(now);
        if (SceneContext::Find<IPlayerManager>() && Time::Scale() > 0.0f)
            CheckStops();
        if (now < nextCensus)
            return;
        nextCensus = now + 60.0;
        Count();
    }

private:
    static constexpr int CountsInWindow = 5;
    static constexpr size_t Windows = 4;
    static constexpr size_t MostEntities = 400;
    static constexpr float PlayersReach = 40.0f; // metres: who is so near to him may have reasons
    static constexpr double LongestRest = 300.0; // seconds of real time

    struct Stop
    {
        Vector3 place;
        double since = 0.0;      // game time, as the next
        double aloneSince = 0.0; // that the player has been far away, too
    };

    // The least that there was of something in each of the last stretches of time in a location, the oldest first.
    struct Tide
    {
        std::array<long, Windows> lows{};
        size_t count = 0;
    };
    struct Tides
    {
        std::map<std::string, Tide> byName;
        int looks = 0;
    };

    void CheckPlaces()
    {
        constexpr float bottom = -300.0f;
        for (const Rigidbody* body : Scenes::FindComponents<Rigidbody>())
        {
            const Vector3 place = body->Object().Position();
            if (place.IsFinite() && place.y > bottom)
                continue;
            if (lost.insert(body->Object().InstanceId()).second)
                Log::Error("{:.0f}: {} is at {} {} {}", Time::UnscaledNow(), body->ToText(), place.x, place.y, place.z);
        }
    }

    // Dead, stuck, while loading or in a menu: nobody stays in one place for so long of his own will.
    void CheckPlayer(double now)
    {
        const auto* player = SceneContext::Find<IPlayerManager>();
        const Vector3 place = player ? player->GetPlayerPosition() : playersStop.place;
        if (Distance(place, playersStop.place) > 1.0f)
            playersStop = {place, now};
        if (now - playersStop.since < LongestRest)
            return;
        Log::Error("{:.0f}: the play stands still at {:.1f} {:.1f} {:.1f}", now, place.x, place.y, place.z);
        playersStop.since = now;
    }

    void CheckStops()
    {
        std::map<int, Stop> newStops;
        const std::vector<IVehicleManager*> owners = SceneContext::Instance().GetBeans<IVehicleManager>();
        for (const IVehiclePresenter* vehicle : Scenes::FindComponents<IVehiclePresenter>())
        {
            std::vector<int> crew;
            for (IVehicleManager* owner : owners)
                if (owner->IsContainsParentId(vehicle->ID()) && owner->GetChildrensIds(vehicle->ID(), crew))
                    CheckStop(newStops, vehicle->ID(), vehicle->GetPosition(), "Vehicle");
        }
        std::vector<int> walkers;
        for (const PedestrianContainer& person : Scenes::FindComponent<PedestrianManager>()->All())
            if (!person.isGuard && !person.isLeaving)
            {
                CheckStop(newStops, person.ID(), person.Position(), person.Info().GetName());
                walkers.push_back(person.ID());
            }
        stops = std::move(newStops);
        CheckKnots(walkers);
    }

    void CheckStop(std::map<int, Stop>& newStops, int id, const Vector3& place, std::string_view name) const
    {
        Stop stop{place, Time::Now(), Time::Now()};
        const Vector3 player = Bean<IPlayerManager>().GetPlayerPosition();
        const auto known = stops.find(id);
        if (known != stops.end() && Distance(known->second.place, place) < 3.0f)
            stop = known->second;
        if (Distance(place, player) < PlayersReach)
            stop.aloneSince = Time::Now();
        if (Time::Now() - stop.aloneSince > longestStop)
        {
            Log::Error("{:.0f}: {} {} is stuck at {:.1f} {:.1f} {:.1f}", Time::UnscaledNow(), name, id, place.x,
                       place.y, place.z);
            stop.aloneSince = Time::Now();
        }
        newStops[id] = stop;
    }

    // Three who stand together for a minute are in each other's way.
    void CheckKnots(const std::vector<int>& walkers)
    {
        for (const int id : walkers)
        {
            const Vector3 place = stops[id].place;
            const auto standsHere = [&](int other)
            { return Time::Now() - stops[other].since > 60.0 && Distance(stops[other].place, place) < 3.0f; };
            const auto count = std::ranges::count_if(walkers, standsHere);
            if (count < 3 || !standsHere(id))
                continue;
            Log::Error("{:.0f}: {} people stand in a knot at {:.1f} {:.1f} {:.1f}", Time::UnscaledNow(), count, place.x,
                       place.y, place.z);
            for (const int other : walkers)
                if (standsHere(other))
                    stops[other].since = Time::Now();
        }
    }

    void Count()
    {
        std::map<std::string, long> counts;
        long total = 0;
        std::set<const SceneObject*> copies;
        std::set<int> entities;
        const std::vector<PoolManager*> pools = Scenes::FindComponents<PoolManager>(); // the menu has one, too
        for (const Component* component : Scenes::FindComponents<Component>(true))
        {
            ++total;
            const SceneObject& object = component->Object();
            if (std::ranges::any_of(pools, [&](const PoolManager* pool) { return object.IsBelow(pool->Object()); }))
                continue; // waits for its next use: pools fill up for an hour
            int entity;
            if (const auto* owner = OwnerOf(object, entity))
            {
                if (owner->GetTargetType() != EntityType::PDO)
                    entities.insert(entity);
                continue; // streets may fill up, too
            }
            ++counts[component->Class().Name()];
            if (!copies.insert(&object).second)
                continue;
            for (const PoolManager* pool : pools)
                if (const SceneObject* lent = pool->TemplateOf(&object))
                    ++counts["copies of " + lent->Name() + " in use"];
        }
        const auto sounds = std::ranges::count_if(Scenes::FindComponents<AudioSource>(), &AudioSource::IsPlaying);
        counts["sounds that play"] = sounds;
        counts["MB of memory"] = Megabytes();
        Log::Info("{:.0f}: {} components, {} people and vehicles, {} sounds play, {} MB", Time::UnscaledNow(), total,
                  entities.size(), sounds, Megabytes());
        if (entities.size() > MostEntities)
            Log::Error("{:.0f}: {} people and vehicles are too many", Time::UnscaledNow(), entities.size());

        std::string location; // each has a calm level of its own
        for (const auto& scene : Scenes::Loaded())
            location += scene->Name() + " ";
        Tides& here = tides[location];
        const bool isNewWindow = here.looks++ % CountsInWindow == 0;
        for (const auto& [name, count] : counts)
            Follow(name, here.byName[name], count, isNewWindow);
    }

    // Who looks after the person, vehicle or prop whose body this belongs to; none when nobody does.
    static const IEntityProcessor* OwnerOf(const SceneObject& object, int& entity)
    {
        const auto* body = object.GetInParents<IWithID>();
        auto* dialer = body ? SceneContext::Find<IUniversalDialer>() : nullptr;
        entity = body ? body->ID() : -1;
        return dialer ? static_cast<const IEntityProcessor*>(dialer->Find(KeyOf<IEntityProcessor>(), entity, true))
                      : nullptr;
    }

    static void Follow(const std::string& name, Tide& tide, long count, bool isNewWindow)
    {
        if (!isNewWindow)
        {
            tide.lows.back() = std::min(tide.lows.back(), count);
            return;
        }
        // Pools fill up more and more slowly; a leak goes on as it began.
        const auto& lows = tide.lows;
        const bool isRising = std::ranges::adjacent_find(lows, std::greater_equal{}) == lows.end();
        const long rise = lows.back() - lows.front();
        const long lastRise = lows.back() - lows[Windows - 2];
        const bool isEven = lastRise * static_cast<long>(Windows - 1) * 4 >= rise * 3;
        if (tide.count >= Windows && isRising && isEven && rise > lows.front() / 4 + 50)
            Log::Error("{:.0f}: more and more {}: {}", Time::UnscaledNow(), name, fmt::join(tide.lows, ", "));
        std::ranges::rotate(tide.lows, tide.lows.begin() + 1);
        tide.lows.back() = count;
        ++tide.count;
    }

    static long Megabytes()
    {
        long all = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> all >> resident;
        return resident * sysconf(_SC_PAGESIZE) / 1'000'000;
    }

    float longestStop = 180.0f; // seconds; set by designers

    double nextLook = 0.0; // real time, as the next
    double nextCensus = 60.0;
    std::set<int> lost;
    Stop playersStop;                   // since a real time
    std::map<int, Stop> stops;          // by entity
    std::map<std::string, Tides> tides; // by location
};
const ComponentClass<CityWatch> componentClass{"CityWatch"};
}
