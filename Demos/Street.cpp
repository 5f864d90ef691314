// What is told of the police in the demo "Street".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Police/IPolicemanHolder.h"

#include <cmath>

namespace
{
// Makes the player wanted, if asked, and tells how the hunt goes.
class Hunt final : public Component
{
public:
    struct Act
    {
        float at = 0.0f; // seconds of real time since the start
        int stars = 0;   // for crimes that nobody sees

        void Describe(Fields& fields) { fields("at", at)("stars", stars); }
    };

    void Describe(Fields& fields) override { fields("acts", acts)("isImmortal", isImmortal); }

    void Frame() override
    {
        if (!SceneContext::Find<IPoliceManager>())
            return;
        auto& police = Bean<IPoliceManager>();
        auto& player = Bean<IPlayerManager>();
        player.FreezeHp(isImmortal);
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            do
                police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
            while (police.CurrentCriminalStars() < acts[next].stars);

        if (const int stars = police.CurrentCriminalStars(); stars != lastStars)
        {
            Log::Info("{:.1f}: {} stars", Time::UnscaledNow(), stars);
            lastStars = stars;
        }
        if (Time::UnscaledNow() < nextReport || lastStars == 0)
            return;
        nextReport = Time::UnscaledNow() + 1.0;
        Report(police, player.GetPlayerPosition());
    }

private:
    void Report(const IPoliceManager& police, const Vector3& place)
    {
        std::string text =
            fmt::format("{:.0f}: {} points, {:.0f} m from the search;", Time::UnscaledNow(),
                        police.CurrentCriminalPoints(), Distance(police.SearchCriminalPosition(), place));
        for (IPolicemanHolder* holder : SceneContext::Instance().GetBeans<IPolicemanHolder>())
        {
            holder->GetAlivePolicemansPositions(policemen);
            if (policemen.empty())
                continue;
            text += fmt::format(" {}", dynamic_cast<Component&>(*holder).Class().Name());
            for (const auto& [idPosition, type] : policemen)
                if (type != PolicemanType::NpcInVehicle)
                    text += fmt::format(" {} {:.0f} m ({:.0f} {:.0f} {:.0f}),", ::ToText(type),
                                        Distance(idPosition.pos, place), idPosition.pos.x, idPosition.pos.y,
                                        idPosition.pos.z);
        }
        Log::Info("{}", text);
    }

    // Set by designers
    std::vector<Act> acts;
    bool isImmortal = false; // the player, to see more

    size_t next = 0;
    int lastStars = 0;
    double nextReport = 0.0;
    std::vector<Policeman> policemen;
};
const ComponentClass<Hunt> componentClass{"Hunt"};
}
