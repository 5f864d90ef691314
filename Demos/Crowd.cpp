// Watches the people in the streets in the demo "Crowd".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Camera/Sight.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <utility>

namespace
{
// Tells how many there are, and fails when one of the living comes or goes before the player's eyes.
class CrowdWatch final : public Component
{
public:
    void Describe(Fields& fields) override { fields("houses", houses)("noticeDistance", noticeDistance); }

    void LateFrame() override
    {
        if (!SceneContext::Exists() || Time::Scale() == 0.0f)
            return;
        SceneContext& mission = SceneContext::Instance();
        std::map<int, IBaseNPCPresenter*> walking;
        std::map<int, IBaseNPCPresenter*> acting;
        mission.GetBean<IPedestrianManager>().GetPresenters(walking);
        mission.GetBean<INPCManager>().GetPresenters(acting);

        std::map<int, Vector3> places;
        for (const auto& people : {walking, acting})
            for (const auto& [id, presenter] : people)
                places[id] = presenter->GetTransform().Position();
        const Vector3 viewer = TheCamera().GetGameCameraPosition();
        if (Distance(std::exchange(lastViewer, viewer), viewer) < 20.0f) // else the player is somewhere else
        {
            for (const auto& [id, place] : places)
                if (!known.contains(id) && walking.contains(id) && IsSeen(place)) // who acts got out of a car
                    Log::Error("{:.2f}: {} appears at {:.1f} {:.1f}, {:.0f} m away", Time::Now(), id, place.x, place.z,
                               Away(place));
            for (const auto& [id, place] : known)
                if (!places.contains(id) && IsSeen(place) &&
                    !mission.GetBean<IUniversalDialer>().Find(KeyOf<IDialableManager>(), id, true))
                    Log::Error("{:.2f}: {} vanishes at {:.1f} {:.1f}, {:.0f} m away", Time::Now(), id, place.x, place.z,
                               Away(place));
        }
        known = places;
        if (!hasSeenCrowd && walking.size() >= 10)
        {
            hasSeenCrowd = true;
            Log::Info("{:.0f}: a crowd walks", Time::Now());
        }
        if (acting.size() >= 2 && !std::exchange(wasAlarmed, true))
            Log::Info("{:.0f}: the crowd is alarmed", Time::Now());
        if (Time::Now() < nextReport)
            return;
        nextReport = Time::Now() + 5.0;
        const auto near = std::ranges::count_if(known, [this](const auto& one) { return Away(one.second) < 50.0f; });
        Log::Info("{:.0f}: {} people walk, {} act, {} of them near", Time::Now(), walking.size(), acting.size(), near);
        TellOfStanding();
    }

private:
    struct Stay
    {
        Vector3 place;
        double since = 0.0;
    };

    // Guards do so on purpose.
    void TellOfStanding()
    {
        std::erase_if(stays, [this](const auto& stay) { return !known.contains(stay.first); });
        std::string places;
        for (const auto& [id, place] : known)
        {
            Stay& stay = stays[id];
            if (Distance(stay.place, place) > 1.5f)
                stay = {place, Time::Now()};
            else if (Time::Now() - stay.since > 40.0)
                places += fmt::format(" ({:.1f} {:.1f})", place.x, place.z);
        }
        if (!places.empty())
            Log::Info("Stand for long:{}", places);
    }

    static ICameraManager& TheCamera() { return Bean<ICameraManager>(); }
    static float Away(const Vector3& place) { return Distance(TheCamera().GetGameCameraPosition(), place); }
    bool IsSeen(const Vector3& place) const
    {
        return Away(place) < noticeDistance && IsInSight(place, TheCamera(), houses);
    }

    LayerMask houses;
    float noticeDistance = 75.0f; // metres
    bool hasSeenCrowd = false;
    bool wasAlarmed = false;
    Vector3 lastViewer;
    std::map<int, Vector3> known;
    std::map<int, Stay> stays;
    double nextReport = 0.0;
};
const ComponentClass<CrowdWatch> componentClass{"CrowdWatch"};
}
