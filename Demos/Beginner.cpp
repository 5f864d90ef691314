// Measures how a beginner fares against thugs and the police, and what each weapon is good for.

#include "Common/Input/IInputManager.h"
#include "Demos/Bean.h"
#include "Demos/TakeWeapon.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace
{
// Gets into one trouble after the other, always fresh, at the same place. Doesn't move; strikes back in bursts, or not.
class Beginner final : public Component
{
public:
    struct Trouble
    {
        std::string npc = "NPC/Boxer1";
        NPCBehaviourType behaviour = NPCBehaviourType::ChaseAndAttackPlayer;
        std::string weapon; // in the player's hand; else what he carries
        int thugs = 0;
        float metres = 8.0f; // from the player to the thugs
        int stars = 0;
        bool strikesBack = false;
        int rounds = 1;

        void Describe(Fields& fields)
        {
            fields("npc", npc)("behaviour", behaviour)("weapon", weapon)("thugs", thugs)("metres", metres);
            fields("stars", stars)("strikesBack", strikesBack)("rounds", rounds);
        }
    };

    void Describe(Fields& fields) override { fields("at", at)("longest", longest)("troubles", troubles); }

    void Frame() override
    {
        if (Time::UnscaledNow() < at || next == troubles.size())
            return;
        if (!std::exchange(isUnderWay, true))
            return Begin();
        const float health = Player().GetPlayerHP();
        lost += std::max(0.0f, lastHealth - health);
        lastHealth = health;
        Strike(troubles[next].strikesBack && std::fmod(Time::Now() - beginning, 2.2) < 1.5);

        const double seconds = Time::Now() - beginning;
        const bool isBeaten = health <= 0.15f * Player().GetPlayerMaxHP(); // spares him the screens of the dead
        const bool hasWon = !ids.empty() && std::ranges::none_of(ids, [](int id) { return People().IsNPCAlive(id); });
        if (isBeaten || hasWon || seconds > longest)
            End(isBeaten ? "is beaten" : hasWon ? "wins" : "still stands", static_cast<float>(seconds));
    }

private:
    static IPlayerManager& Player() { return Bean<IPlayerManager>(); }
    static INPCManager& People() { return Bean<INPCManager>(); }

    void Begin()
    {
        const Trouble& trouble = troubles[next];
        People().RemoveAllNotQuestActorNPC();
        Player().TeleportPlayer(Object().Position(), Object().Rotation(), true);
        Player().HealPlayer(Player().GetPlayerMaxHP());
        Bean<IPoliceManager>().ToggleFreezeCriminalPoints(trouble.stars == 0);
        while (Bean<IPoliceManager>().CurrentCriminalStars() < trouble.stars)
            Bean<IPoliceManager>().PlayerCreateCriminal(Criminal::KillCar, -1, Object().Position());
        if (!trouble.weapon.empty())
            TakeWeapon(trouble.weapon);
        ids.clear();
        for (int i = 0; i < trouble.thugs; ++i)
        {
            const Quaternion way = Quaternion::Euler(0.0f, 30.0f * (i - 0.5f * (trouble.thugs - 1)), 0.0f);
            const Vector3 place = Object().Position() + Object().Rotation() * way * Vector3::Forward * trouble.metres;
            ids.push_back(People().SpawnSmartNPC(trouble.npc, place, Object().Rotation()));
            People().SetNPCBehaviour(ids.back(), trouble.behaviour);
        }
        beginning = Time::Now();
        lastHealth = Player().GetPlayerHP();
        lost = 0.0f;
    }

    void End(std::string_view outcome, float seconds)
    {
        const Trouble& trouble = troubles[next];
        Log::Info("Beginner who {}{}, {} thugs, {} stars: {} after {:.1f} s, lost {:.1f} a second, {:.0f} health left",
                  trouble.strikesBack ? "strikes back" : "stands still",
                  trouble.weapon.empty() ? "" : " with " + trouble.weapon, trouble.thugs, trouble.stars, outcome,
                  seconds, lost / seconds, lastHealth);
        Strike(false);
        isUnderWay = false;
        if (++round < trouble.rounds)
            return;
        round = 0;
        ++next;
    }

    void Strike(bool strikes)
    {
        if (std::exchange(isStriking, strikes) == strikes)
            return;
        Bean<IInputManager>().RaiseInputEvent(InputType::Aim, strikes ? 1.0f : 0.0f);
        Bean<IInputManager>().RaiseInputEvent(InputType::Shoot, strikes ? 1.0f : 0.0f);
    }

    // Set by designers
    float at = 5.0f;       // seconds of real time since the start
    float longest = 60.0f; // seconds
    std::vector<Trouble> troubles;

    size_t next = 0;
    int round = 0;
    bool isUnderWay = false;
    bool isStriking = false;
    std::vector<int> ids;
    double beginning = 0.0;
    float lastHealth = 0.0f;
    float lost = 0.0f;
};
const ComponentClass<Beginner> componentClass{"Beginner"};
}
