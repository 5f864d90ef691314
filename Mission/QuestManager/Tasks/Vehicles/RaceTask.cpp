#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestAreaCleaner.h"
#include "Mission/QuestManager/Helpers/QuestPlayerHelper.h"
#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/QuestManager/Tasks/TaskMarks.h"
#include "Mission/Races/IRaceResultsUIController.h"
#include "Mission/Races/Racer.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>
#include <tuple>
#include <utility>

// A street race. The player must pass all checkpoints and be the first at the last one. His rivals lead until he passes
// them, and then stay at his heels.
class RaceTask final : public AbstractTask
{
public:
    void UpdateProcess() override;
    void QuestFail() override;
    void VehicleWasDestroy(int vehicleID) override { FailWith(vehicleID); }
    void PlayerGetInVehicleQuestAction(int idCar, std::string_view) override { FailWith(idCar); }
    void PlayerGetOutVehicleQuestAction(const Vector3&) override { FailQuest(); }
    void Check(QuestCheck& check) const override;
    void Describe(Fields& fields) override;

private:
    struct SpeedRacer
    {
        int spawnedEnemyCarId = -1;
        std::string driverName;
        int place = std::numeric_limits<int>::max(); // from 1, once he has arrived
        float distanceToFinish = 0.0f;
        float speedLimit = -1.0f;     // metres a second
        size_t currentPointIndex = 0; // of the way point that he heads for
        bool isPassed = false;        // by the player
        VehicleArrow redArrow;
    };

    void SetUpTask() override;
    void SpawnRacer(const Racer& racer, const std::vector<Vector3>& route);
    void ShowCheckpoint();

    void CountDown();
    void SwitchRacersOn();
    bool FollowRacers(); // false when the quest has failed
    void StayNearPlayer(SpeedRacer& racer, const Vector3& position) const;
    float WayLeft(const Vector3& position, size_t index) const; // metres, for who heads for that way point
    void FollowPlayer();
    void ShowResults();
    void GoOn();

    void Announce(const std::string& text) const;
    void FailWith(int vehicleID);
    void CleanUp();

    Vector3 Point(size_t index) const { return wayPoints[index]->Position(); }

    // Set by designers
    float reachPointDistance = 3.0f; // metres
    std::vector<Ref<Racer>> racers;
    CarBehaviourType carBehaviourType = CarBehaviourType::QuestChaseCar; // before the start
    std::vector<Ref<SceneObject>> wayPoints;                             // the last one is the finish
    std::vector<Ref<SceneObject>> rivalsWay;                             // empty: straight from way point to way point
    float clearAreaRadius = 2.0f;                                        // metres around each rival at the start
    Ref<SceneObject> reachPointPrefab;                                   // none: the usual sign

    struct Run
    {
        std::vector<SpeedRacer> racers;
        int arrived = 0; // racers at the finish
        size_t currentPointIndex = 0;
        int timerCountdown = 3;
        float currentTime = 3.0f; // seconds
        bool areResultsShown = false;
    };
    Run run;
    WayToPlace way;
};
static const ComponentClass<RaceTask> componentClass{"RaceTask"};

void RaceTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("reachPointDistance", reachPointDistance)("racers", racers)("carBehaviourType", carBehaviourType);
    fields("wayPoints", wayPoints)("rivalsWay", rivalsWay)("clearAreaRadius", clearAreaRadius);
    fields("reachPointPrefab", reachPointPrefab);
}

void RaceTask::Check(QuestCheck& check) const
{
    check.Require(!wayPoints.empty(), "wayPoints", "needs a place");
    for (const Ref<Racer>& racer : racers)
    {
        if (!racer)
        {
            check.Error("racers", "must not be empty");
            continue;
        }
        check.RequireName("racers.vehicleName", racer->VehicleName());
        check.Require(racer->HasSpawnPosition(), "racers.spawnPosition", "must be set");
    }
}

// Start

void RaceTask::SetUpTask()
{
    CleanUp();
    run = {};
    std::vector<Vector3> route;
    for (const Ref<SceneObject>& point : rivalsWay.empty() ? wayPoints : rivalsWay)
        route.push_back(point->Position());
    for (const Ref<Racer>& racer : racers)
        SpawnRacer(*racer, route);
    ShowCheckpoint();
}

void RaceTask::SpawnRacer(const Racer& racer, const std::vector<Vector3>& route)
{
    const SceneObject& start = racer.SpawnPosition();
    questReferences->spawnCleaner->Clear(start.Position(), clearAreaRadius);
    SpeedRacer& rival = run.racers.emplace_back();
    rival.driverName = racer.DriverName();
    rival.speedLimit = racer.SpeedLimit();
    rival.spawnedEnemyCarId = questReferences->vehicleHelper->SpawnQuestCarAtPosition(
        racer.VehicleName(), racer.NpcNames(), carBehaviourType, start.Position(), start.Rotation(),
        VehicleGroup::Enemy, route, racer.SpeedLimit());
    rival.redArrow.Show(*questReferences, questReferences->redArrowPrefab, start.Position());
}

void RaceTask::ShowCheckpoint()
{
    way.Show(*questReferences, reachPointPrefab.Get(), Point(run.currentPointIndex), {});
    SetProgress(static_cast<int>(run.currentPointIndex), static_cast<int>(wayPoints.size()));
}

// Race

void RaceTask::UpdateProcess()
{
    // The results, too, wait while another screen is open. Where one has taken their place they have been seen.
    if (Time::Scale() == 0.0f)
        return;
    if (run.areResultsShown)
        return questReferences->Get<IRaceResultsUIController>().OnContinueClick();
    CountDown();
    if (FollowRacers())
        FollowPlayer();
}

void RaceTask::CountDown()
{
    if (run.timerCountdown < 0)
        return;
    run.currentTime -= Time::Delta();
    if (run.currentTime >= static_cast<float>(run.timerCountdown))
        return;
    const int count = run.timerCountdown--;
    Announce(count > 0 ? std::to_string(count) : "GO!");
    questReferences->playerHelper->isCarAccelerationAllowed = count == 0;
    if (count == 2) // they need some time to get going
        SwitchRacersOn();
}

void RaceTask::SwitchRacersOn()
{
    for (const SpeedRacer& racer : run.racers)
        questReferences->Get<ISmartCarManager>().SetCarBehaviour(racer.spawnedEnemyCarId,
                                                                 CarBehaviourType::QuestWayPointsCar);
}

bool RaceTask::FollowRacers()
{
    for (SpeedRacer& racer : run.racers)
    {
        const QuestVehicleStatus* car =
            questReferences->vehicleHelper->GetQuestVehicleStatusById(racer.spawnedEnemyCarId);
        if (!car)
        {
            FailQuest();
            return false;
        }
        racer.redArrow.MoveTo(car->currentPosition);
        racer.distanceToFinish = Distance(car->currentPosition, Point(wayPoints.size() - 1));
        if (racer.distanceToFinish <= reachPointDistance && racer.place > run.arrived) // not yet placed
            racer.place = ++run.arrived;
        StayNearPlayer(racer, car->currentPosition);
    }
    return true;
}

// A race against somebody out of sight is none. Who leads tires towards the finish, so that the player can pass him.
// Whoever has been passed doesn't get ahead again: there he would be in the player's way.
void RaceTask::StayNearPlayer(SpeedRacer& racer, const Vector3& position) const
{
    // Times the usual speed
    constexpr float LeadingPace = 1.5f;  // with the player at his bumper
    constexpr float WaitingPace = 0.15f; // with the longest lead; at a stand he would hold up the traffic
    constexpr float HurryingPace = 2.5f; // far behind
    // Metres
    constexpr float LongestLead = 35.0f;
    constexpr float TiringWay = 250.0f; // before the finish
    constexpr float FarBehind = 25.0f;
    constexpr float NearBehind = 15.0f; // he comes no nearer, so that the player can back up
    if (racer.speedLimit <= 0.0f)
        return;
    if (Distance(position, Point(racer.currentPointIndex)) <= reachPointDistance &&
        racer.currentPointIndex + 1 < wayPoints.size())
        ++racer.currentPointIndex;
    const float playersWay = WayLeft(questReferences->Get<IPlayerManager>().GetPlayerPosition(), run.currentPointIndex);
    const float lead = playersWay - WayLeft(position, racer.currentPointIndex);
    racer.isPassed |= lead < -NearBehind;
    const float pace = racer.isPassed
                           ? Lerp(0.0f, HurryingPace, (-lead - NearBehind) / (FarBehind - NearBehind))
                           : Lerp(LeadingPace, WaitingPace, lead / LongestLead) * Clamp01(playersWay / TiringWay);
    questReferences->Get<ISmartCarManager>().SetSpeedLimit(racer.spawnedEnemyCarId, racer.speedLimit * pace);
}

float RaceTask::WayLeft(const Vector3& position, size_t index) const
{
    float way = Distance(position, Point(index));
    while (++index < wayPoints.size())
        way += Distance(Point(index - 1), Point(index));
    return way;
}

void RaceTask::FollowPlayer()
{
    way.Update();
    if (!questReferences->Get<IPlayerManager>().IsPlayerCarDrive() ||
        !IsPlayerNear(Point(run.currentPointIndex), reachPointDistance))
        return;
    if (run.currentPointIndex + 1 == wayPoints.size())
        return ShowResults();
    ++run.currentPointIndex;
    ShowCheckpoint();
}

// Finish

void RaceTask::ShowResults()
{
    // Behind the player those come first who are nearest to the finish.
    std::ranges::stable_sort(run.racers, {},
                             [](const SpeedRacer& racer) { return std::tuple(racer.place, racer.distanceToFinish); });
    ILocalizationManager& texts = questReferences->Get<ILocalizationManager>();
    std::vector<std::string> names;
    for (const SpeedRacer& racer : run.racers)
        names.push_back(texts.Translate(racer.driverName));
    names.insert(names.begin() + run.arrived, texts.Translate("Player"));

    std::string text;
    for (size_t i = 0; i < names.size(); ++i)
        text += fmt::format("{}     {}\n", i + 1, names[i]);
    run.areResultsShown = true;
    questReferences->Get<IRaceResultsUIController>().ShowResults(text, [this] { GoOn(); });
}

void RaceTask::GoOn()
{
    if (!std::exchange(run.areResultsShown, false))
        return; // the quest has ended meanwhile
    if (run.arrived > 0)
        return FailQuest();
    CleanUp();
    FinishTask();
}

void RaceTask::QuestFail()
{
    if (std::exchange(run.areResultsShown, false))
        questReferences->Get<IRaceResultsUIController>().OnContinueClick();
    CleanUp();
}

void RaceTask::CleanUp()
{
    way.Hide();
    for (SpeedRacer& racer : run.racers)
    {
        racer.redArrow.Hide();
        questReferences->Get<ISmartCarManager>().SetSpeedLimit(racer.spawnedEnemyCarId, racer.speedLimit);
        questReferences->vehicleHelper->RemoveVehicleFromQuest(racer.spawnedEnemyCarId);
    }
    run.racers.clear();
}

void RaceTask::FailWith(int vehicleID)
{
    if (std::ranges::find(run.racers, vehicleID, &SpeedRacer::spawnedEnemyCarId) != run.racers.end())
        FailQuest();
}

void RaceTask::Announce(const std::string& text) const
{
    questReferences->Get<ICommonGameUIController>().CreateInGameMessage(text, MessageType::Undefined, nullptr);
}
