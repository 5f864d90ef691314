/*
 * Keeps the number of stars the player is wanted for and offers a helicopter when there are
 * enough. ChangeCriminalPoints() is the one place that changes the stars, and it also decides
 * whether a helicopter is due; whoever spawns vehicles fetches it by asking. Crimes, listeners and
 * the other police units are ignored.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/TrafficManager/CarForSpawn.h"

#include <algorithm>
#include <utility>

// A city whose police only want somebody when they are told to. From three stars on they send a helicopter.
class StandinPoliceManager final : public Component, public IPoliceManager
{
public:
    StandinPoliceManager()
    {
        helicopter.vehicleName = "Vehicle/Special/PoliceHelicopter";
        helicopter.npcName = {"NPC/PoliceSwat1"};
    }

    void PostResolved() override {}
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    int CurrentCriminalStars() const override { return stars; }
    int MaxCriminalStars() const override { return 0; }
    int CurrentCriminalPoints() const override { return 0; }
    int MaxCriminalPoints() const override { return 0; }
    // Takes away just as many as there are, which leaves 0 and also cancels a helicopter that
    // nobody has fetched.
    void ResetCriminalPoints() override { ChangeCriminalPoints(-stars); }
    void ToggleFreezeCriminalPoints(bool) override {}
    void ChangeCriminalPoints(int amount) override
    {
        // Never below zero: 1 star and a change of -3 give 0. The amount counts in stars, and
        // there is no upper limit.
        stars = std::max(stars + amount, 0);
        // Worked out anew at each change. From 2 stars, +1 gives 3 and a helicopter is due; a
        // further change that leaves 3 or more makes one due again, even after the first was
        // fetched.
        isHelicopterDue = stars >= 3;
    }
    Vector3 SearchCriminalPosition() const override { return {}; }
    bool PlayerInSearchRadius() const override { return stars > 0; }
    void PlayerCreateCriminal(Criminal, int, const Vector3&) override {}
    const CarForSpawn* NeedSpawnPoliceCar() override { return nullptr; }
    const CarForSpawn* NeedSpawnPoliceHelicopter() override
    {
        // Reading the flag also clears it, so each change yields one helicopter at most and the
        // next question gets null. The pointer leads to a member, which stays owned by this
        // manager.
        return std::exchange(isHelicopterDue, false) ? &helicopter : nullptr;
    }
    const CarForSpawn* NeedSpawnPoliceTank() override { return nullptr; }
    bool NeedSpawnPolicePedestrian(std::string&) override { return false; }
    bool IsIDCop(int) const override { return false; }

private:
    int stars = 0;
    bool isHelicopterDue = false;
    CarForSpawn helicopter;
};
static const ComponentClass<StandinPoliceManager> componentClass{"PoliceManager", Singleton};
