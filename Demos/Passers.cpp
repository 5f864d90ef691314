// The people whom demos bring into the city.

#include "Bindero/Core/SceneContext.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <fmt/format.h>

#include <algorithm>

namespace
{
// Sends people to places and tells how they fare.
class Passers final : public Component
{
public:
    struct Passer
    {
        std::string npc;
        float at = 0.0f; // seconds of real time since the start
        Ref<SceneObject> place;
        bool isCalm = false; // stands still, whatever happens
        std::string statusEffect;
        float health = 0.0f; // 0: the usual one
        bool takesCar = false;

        std::string name; // for the log
        int id = -1;
        std::string state;

        void Describe(Fields& fields)
        {
            fields("npc", npc)("at", at)("place", place)("isCalm", isCalm)("health", health)("takesCar", takesCar);
            fields("statusEffect", statusEffect);
        }
    };

    void Describe(Fields& fields) override { fields("passers", passers); }

    void Frame() override
    {
        if (!SceneContext::Exists())
            return;
        auto& people = Bean<INPCManager>();
        for (Passer& passer : passers)
            if (passer.id != -1)
                Tell(passer, StateOf(people, passer.id));
            else if (Time::UnscaledNow() >= passer.at)
                Send(people, passer);
    }

private:
    void Send(INPCManager& people, Passer& passer)
    {
        passer.id = people.SpawnSmartNPC(passer.npc, passer.place->Position(), passer.place->Rotation());
        people.SetNPCCurrentHP(passer.id, passer.health);
        if (passer.isCalm)
            people.SetNPCBehaviour(passer.id, NPCBehaviourType::QwestNPC1);
        if (!passer.statusEffect.empty())
            Bean<IStatusEffectManager>().AddStatus(passer.statusEffect, passer.id, -1,
                                                   passer.place->Position() + Vector3::Up);
        if (passer.takesCar)
            TakeCar(people, passer);
        passer.name = fmt::format("{} {}", passer.npc.substr(4), ++count);
        Tell(passer, "comes");
    }

    // The nearest that is free.
    static void TakeCar(INPCManager& people, const Passer& passer)
    {
        auto& traffic = Bean<ITrafficManager>();
        const auto distance = [&](int car)
        {
            Vector3 position;
            Quaternion rotation;
            traffic.GetVehiclePositionAndRotation(car, position, rotation);
            return Distance(position, passer.place->Position());
        };
        const std::vector<int> cars = traffic.GetParkedCarsForBoarding();
        people.PutNpcInCar(passer.id, *std::ranges::min_element(cars, {}, distance));
    }

    static std::string StateOf(const INPCManager& people, int id)
    {
        if (Bean<ITrafficManager>().IsContainsChildId(id))
            return "sits in a car";
        if (!people.IsContainsParentId(id))
            return "is gone";
        if (!people.IsNPCAlive(id))
            return "dies";
        if (!people.IsNPCAllRight(id))
            return "falls";
        std::vector<std::string> effects;
        Bean<IStatusEffectManager>().GetStatuses(id, effects);
        return effects.empty() ? "stands" : "feels " + effects.front();
    }

    static void Tell(Passer& passer, std::string_view state)
    {
        if (passer.state == state)
            return;
        passer.state = state;
        Log::Info("{:.2f}: {} {}", Time::UnscaledNow(), passer.name, state);
    }

    std::vector<Passer> passers;
    int count = 0;
};
const ComponentClass<Passers> componentClass{"Passers"};
}
