#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Objects/Component.h"
#include "Mission/Police/GhostPoliceCars.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Police/IPolicemanHolder.h"

#include <limits>

class CriminalAction;
class IBattlefieldManager;
class IBrawlScoreManager;
class IDatabaseManager;
class IGameplayTrackingManager;
class IGameStatisticsManager;
class ILoadSceneManager;
class IMapManager;
class INPCManager;
class IPlayerManager;
class IPreferenceManager;
class IRuntimeGeneratorID;
class ISmartCarManager;
class ISmartHelicopterManager;
class ITrafficManager;
class IWaterManager;
struct SceneEventParametrs;

// Counts the player's crimes. They add up to stars; with stars, policemen search a circle around his last crime, or
// around where one of them saw him last. Who stays out of it, or where none of them gets, long enough is forgotten.
class PoliceManager final : public Component, public EventOwner<IPoliceManager>
{
public:
    using PostResolveDependency = Types<ISectorManager, IRoadManager, ILoadSceneManager>;

    void PostResolved() override;
    void Frame() override;

    int CurrentCriminalStars() const override;
    int MaxCriminalStars() const override;
    int CurrentCriminalPoints() const override { return run.criminalPoints; }
    int MaxCriminalPoints() const override { return static_cast<int>(settings.criminalCurve.LastTime()); }
    void ResetCriminalPoints() override;
    void ToggleFreezeCriminalPoints(bool status) override;
    void ChangeCriminalPoints(int amount) override;

    Vector3 SearchCriminalPosition() const override { return run.searchPosition; }
    bool PlayerInSearchRadius() const override;

    void PlayerCreateCriminal(Criminal criminalType, int injuredID, const Vector3& positionCriminal) override;

    bool WouldSeePlayer(const Vector3& from) const override;
    const CarForSpawn* NeedSpawnPoliceCar() override;
    const CarForSpawn* NeedSpawnPoliceHelicopter() override;
    const CarForSpawn* NeedSpawnPoliceTank() override;
    bool NeedSpawnPolicePedestrian(std::string& npcName) override;

    bool IsIDCop(int id) const override;

    void Describe(Fields& fields) override;

private:
    struct Settings
    {
        Curve criminalCurve = Curve::Linear(0.0f, 0.0f, 1000.0f, 5.0f);       // stars by points
        Curve battlefieldRangeCurve = Curve::Linear(0.0f, 0.0f, 5.0f, 15.0f); // metres of noise by stars
        float nearCopsRadius = 40.0f;                                         // metres; so far policemen see, at most
        float searchPlayerRadius = 90.0f;                                     // metres
        Colour searchPlayerColor{0.0f, 0.0f, 1.0f, 1.0f};                     // of the circles on the map

        // Seconds from one time to the next
        float circlesDrawDelay = 0.1f;
        float updateSearchDelay = 0.5f;
        float sendCopsActivationDelay = 1.0f;

        float resetCriminalPointsDelay = 15.0f;           // seconds outside the circle until he is forgotten
        float zeroStarsCriminalPointDecreaseSpeed = 0.2f; // points a second
        GhostPoliceCars::Settings ghosts;
    };

    // When something is due next, in game time
    static constexpr double AtOnce = std::numeric_limits<double>::lowest();

    // What one mission changes
    struct Run
    {
        int criminalPoints = 0;
        int carriedPoints = 0; // from the mission before, until the player has arrived
        float decrease = 0.0f; // of the next point, 0..1
        bool isFrozen = false;
        Vector3 searchPosition;
        bool wasInSearchRadius = false; // as told last
        int nextHolder = 0;             // to send one of his policemen

        double resetTime = AtOnce;
        double nextSearchTime = AtOnce;
        double nextActivationTime = AtOnce;
        double nextGhostTime = AtOnce;
        double nextCirclesTime = AtOnce;
        double helicopterTime = AtOnce;
        double tankTime = AtOnce;
    };

    const CopSpawnSetInfo& CurrentSet() const { return *spawnSets[CurrentCriminalStars()]; }

    // To the next mission, where he is sought from his arrival on.
    void OnBeforeSceneLoad(const SceneEventParametrs& parametrs);
    void TakeUpCarriedPoints();

    void LetPointsLapse(int stars);

    // False once he is forgotten.
    bool Search();
    bool IsOutOfReach();
    void Forget();
    void Chase(int stars);

    void SeekPlayerAt(const Vector3& position);
    void LookForPlayer();
    void SendPoliceman();
    void MoveGhosts(const CopSpawnSetInfo& set);
    void DrawCircles();

    const std::vector<Policeman>& PolicemenOf(const IPolicemanHolder& holder) const;
    bool IsPolicemanNear(const IPolicemanHolder& holder, const Vector3& position) const;
    int CountPursuers() const;
    int CountOnTheBeat() const;
    static int Count(const std::vector<Policeman>& list, PolicemanType type);

    bool MaySendAnother(const CopSpawnSetInfo& set) const;
    bool MayAddAnother(const CopSpawnSetInfo& set) const;

    // One that is due now, or none; then the next is due later.
    const CarForSpawn* Send(const std::vector<CarForSpawn*>& vehicles, float delay, double& dueTime,
                            const IPolicemanHolder& holder, PolicemanType type, int maxCount) const;

    Settings settings; // set by designers
    Run run;

    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IBrawlScoreManager> brawlScoreManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IMapManager> mapManager;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IRoadManager> roadManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISectorManager> sectorManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ISmartHelicopterManager> smartHelicopterManager;
    Inject<ITrafficManager> trafficManager;
    Inject<IWaterManager> waterManager;
    InjectAll<IPolicemanHolder> policemansHolders;

    std::vector<const CriminalAction*> criminalActions;
    std::vector<const CopSpawnSetInfo*> spawnSets; // by stars
    GhostPoliceCars ghosts;
    const IPolicemanHolder* carPolice = nullptr; // those of the AI cars
    const IPolicemanHolder* helicopterPolice = nullptr;
    mutable std::vector<Policeman> policemen; // a buffer
    std::vector<int> activeSectors;           // the same
};
