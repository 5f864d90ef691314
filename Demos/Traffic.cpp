// What is looked at in the demo "Traffic".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/DestroyedVehiclePresenter.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"

#include <algorithm>
#include <limits>
#include <map>
#include <utility>

namespace
{
// Shows places from above and takes the player about. Complains about vehicles that stand too long in the street, have
// left it, or have no owner or two, and about people who sit in no vehicle.
class TrafficWatch final : public Component
{
public:
    struct View
    {
        float at = 0.0f;         // seconds of real time since the start
        Ref<SceneObject> camera; // none is the game's own

        void Describe(Fields& fields) { fields("at", at)("camera", camera); }
    };

    void Describe(Fields& fields) override
    {
        fields("views", views)("places", places)("secondsAtPlace", secondsAtPlace)("longestStop", longestStop);
    }

    void Frame() override
    {
        if (!SceneContext::Find<ICameraManager>())
            return;
        for (; next < views.size() && Time::UnscaledNow() >= views[next].at; ++next)
            Look(views[next].camera.Get());
        KeepView();
        if (Time::UnscaledNow() < nextCheck)
            return;
        nextCheck = Time::UnscaledNow() + 1.0;
        if (!places.empty() && Time::UnscaledNow() >= nextPlaceTime)
            GoOn();
        CheckVehicles();
    }
    void LateFrame() override { KeepView(); }

private:
    struct Stop
    {
        Vector3 place;
        double since = 0.0;
    };

    void Look(SceneObject* newCamera)
    {
        if (camera)
            camera->SetActive(false);
        camera = newCamera;
        if (camera)
            camera->SetActive(true);
        Bean<ICameraManager>().SetCameraState(!camera);
    }

    // The game must know what is seen.
    void KeepView() const
    {
        if (camera)
            Bean<ICameraManager>().GetGameCameraTransform().SetPose(camera->Position(), camera->Rotation());
    }

    void GoOn()
    {
        const SceneObject& place = *places[placeCount++ % places.size()];
        Bean<IPlayerManager>().TeleportPlayer(place.Position(), place.Rotation(), true);
        nextPlaceTime = std::max(nextPlaceTime, Time::UnscaledNow()) + secondsAtPlace;
    }

    void CheckVehicles()
    {
        int seated = 0;
        const std::vector<IVehicleManager*> owners = SceneContext::Instance().GetBeans<IVehicleManager>();
        std::map<int, Stop> newStops;
        for (const IVehiclePresenter* vehicle : Scenes::FindComponents<IVehiclePresenter>())
        {
            const int id = vehicle->ID();
            if (dynamic_cast<const DestroyedVehiclePresenter*>(vehicle))
            {
                Log::Error("Vehicle {} is a wreck", id);
                continue;
            }
            const auto isOwner = [id](const auto* owner) { return owner->IsContainsParentId(id); };
            const auto count = std::ranges::count_if(owners, isOwner);
            if (count != 1 || newStops.contains(id))
                Log::Error("Vehicle {} has {} owners", id, count);
            std::vector<int> crew;
            if (count > 0 && (*std::ranges::find_if(owners, isOwner))->GetChildrensIds(id, crew))
            {
                newStops[id] = CheckStop(id, vehicle->GetPosition());
                seated += static_cast<int>(crew.size());
                CheckRoad(*vehicle);
            }
        }
        if (const auto bodies = std::ssize(Scenes::FindComponents<TransportNPCPresenter>()); bodies != seated)
            Log::Error("{} people sit in vehicles, {} are known", bodies, seated);
        const auto hasDriven = [this](const auto& stop)
        { return stops.contains(stop.first) && stops.at(stop.first).since != stop.second.since; };
        if (std::ranges::count_if(newStops, hasDriven) >= 3 && std::exchange(untoldPlace, placeCount + 1) <= placeCount)
            Log::Info("{:.0f}: cars drive at place {}", Time::UnscaledNow(), placeCount);
        stops = std::move(newStops);
    }

    Stop CheckStop(int id, const Vector3& place)
    {
        const double now = Time::UnscaledNow();
        const auto known = stops.find(id);
        if (known == stops.end() || Distance(known->second.place, place) > 3.0f)
            return {place, now};
        if (now - known->second.since <= longestStop)
            return known->second;
        Log::Error("Vehicle {} is stuck at {:.1f} {:.1f}", id, place.x, place.z);
        return {place, now};
    }

    // Only AI drivers and physics have reasons to leave it, and who goes round something for a moment.
    void CheckRoad(const IVehiclePresenter& vehicle)
    {
        const auto& roads = Bean<IRoadManager>();
        if (!dynamic_cast<const ISimpleCarPresenter*>(&vehicle))
            return;
        float nearest = std::numeric_limits<float>::max();
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::CAR); ++i)
        {
            const RoadPoint& start = roads.GetRoadPoint(i, RoadMapType::CAR);
            for (int link : start.linkedPointIndexes)
            {
                const Vector3 way = roads.GetRoadPoint(link, RoadMapType::CAR).point - start.point;
                const float part = Clamp01(Dot(vehicle.GetPosition() - start.point, way) / way.SquaredLength());
                nearest = std::min(nearest, Distance(vehicle.GetPosition(), start.point + way * part));
            }
        }
        int& checks = astray[vehicle.ID()];
        checks = nearest > FarFromRoad ? checks + 1 : 0;
        if (checks == LongAstray)
            Log::Error("Vehicle {} is {:.1f} m from the road", vehicle.ID(), nearest);
    }
    static constexpr float FarFromRoad = 1.5f; // metres
    static constexpr int LongAstray = 25;      // seconds

    // Set by designers
    std::vector<View> views;
    float longestStop = 100.0f; // seconds

    std::vector<Ref<SceneObject>> places; // where the player goes, again and again
    float secondsAtPlace = 15.0f;

    size_t next = 0;
    size_t placeCount = 0;
    size_t untoldPlace = 0;
    double nextPlaceTime = 5.0;
    Ref<SceneObject> camera;
    double nextCheck = 0.0;
    std::map<int, Stop> stops; // by vehicle
    std::map<int, int> astray; // how many checks in a row a vehicle was beside the road
};
const ComponentClass<TrafficWatch> componentClass{"TrafficWatch"};
}
