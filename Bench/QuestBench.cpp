/*
 * Measures the quest manager's own work per frame while a busy quest runs. The quest is written
 * here as JSON and takes the place of the quest list before the mission starts; after that the
 * code makes sure that it runs, and times only the manager's Frame.
 */
#include "Bench/Benchmark.h"
#include "Bench/StartMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Objects/Scene.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/TargetMark/TargetMarkObject.h"

#include <stdexcept>

namespace
{
// Begins by itself where the player appears: five enemies with their marks, a car, a zone and a countdown.
constexpr const char* BusyQuest = R"({"class": "QuestLinesList", "questLines": [{"class": "QuestLine", "questList": [
    {"class": "Quest", "questId": "Busy", "needPreparation": false, "dontShowStartOffer": true, "tasksPrefab": {
        "position": [-165, 0.15, -60], "children": [
            {"name": "Start", "QuestStartPointMark": {}},
            {"name": "Enemies", "position": [0, 0, 12], "SpawnQuestNPCTask": {"clearAreaRadius": 0, "spawnsNPC": [
                {"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"}, {"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"},
                {"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"}, {"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"},
                {"NPCName": "NPC/Boxer1", "BehaviourType": "Frozen"}]}},
            {"name": "Car", "position": [15, 0, 20], "SpawnQwestCarTask": {"vehicleName": "Vehicle/Car/Taxi"}},
            {"name": "Zone", "SetQuestZoneTask": {"zoneRadius": 100}},
            {"name": "Hurry", "StartQuestTimerTask": {"questTimeLimit": 10000}},
            {"name": "Fight", "KillQuestNPCTask": {"textKey": "YES"}}]}}]}]})";

void RunningQuest(benchmark::State& state)
{
    // Must come before StartMission, so that the mission starts with this quest in its list.
    ContentFiles::Define("Quests/QuestLines", BusyQuest);
    World world;
    StartMission(world);
    auto& quests = SceneContext::Instance().GetBean<IQuestManager>();
    const auto marks = Scenes::FindObject("Hud/Game/Marks")->GetAllInChildren<TargetMarkObject>();
    // Without a quest or marks the manager would have less to do, and the benchmark could meet its
    // goal without measuring what its name says. So it stops here instead.
    if (!quests.HasQuest() || marks.empty())
        throw std::logic_error("The quest doesn't run");
    // Frame is called through Component, so this casts across from the interface. On a reference a
    // failed cast throws std::bad_cast and doesn't give null.
    auto& manager = dynamic_cast<Component&>(quests);
    // Runs no world frame, so enemies, car and physics don't move on between rounds and stay out
    // of the figure.
    for (auto _ : state)
        manager.Frame();
}

const Benchmark quest{"Quest manager, per frame of a quest with five marked enemies, a car and a zone", RunningQuest,
                      nullptr, Goal::Microseconds(20.0)};
}
