#include "Mission/QuestManager/NextQuest.h"

#include "Engine/Time/Time.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/QuestManager/QuestLine.h"
#include "Mission/QuestManager/QuestStartPoints.h"
#include "Mission/QuestManager/QuestTaskText.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

#include <algorithm>

namespace
{
constexpr std::string_view LineKey = "LastQuestLine"; // by its name
constexpr float OwnWay = 100.0f;     // metres farther away than before, and the player wants something else
constexpr float ReadingTime = 12.0f; // seconds for which the quest's title is shown
constexpr float OwnTime = 120.0f;    // seconds until he may have forgotten what comes next; so many more each time
}

NextQuest::NextQuest() = default;
NextQuest::~NextQuest() = default;

void NextQuest::Begins(const Quest& quest, const QuestStartPoints& startPoints)
{
    if (run.quest)
        gpsManager->DeleteDestination(GpsLineType::QuestMark);
    run = {};
    if (quest.isRepeatable || gameModeManager->CurrentGameMode() != GameModeType::GlobalGame)
        return;
    if (const QuestLine* line = startPoints.LineOf(quest))
        preferenceManager->SaveValue(LineKey, line->questLineName);
}

void NextQuest::Choose(const QuestStartPoints& startPoints)
{
    run = {.quest = startPoints.NextOf(preferenceManager->LoadValue(LineKey, "")),
           .readingTime = ReadingTime,
           .ownTime = OwnTime,
           .ownWays = run.ownWays};
    if (!run.quest)
        return;
    run.nearest = Distance(run.quest->StartPosition(), playerManager->GetPlayerPosition());
    gpsManager->SetNewDestination(run.quest->StartPosition(), GpsLineType::QuestMark);
}

void NextQuest::Update(const QuestStartPoints& startPoints, QuestTaskText& text)
{
    if (markID == -1)
        markID = generatorID->GetUniqueID();
    if (!playerManager->IsAlive())
    {
        run.ownTime = 0.0f; // he comes back far away, which is no choice of his
        return;
    }
    if (run.ownTime <= 0.0f)
        Choose(startPoints);
    if (!run.quest)
    {
        run.ownTime -= Time::Delta();
        return;
    }
    const Vector3 place = run.quest->StartPosition();
    const float distance = Distance(place, playerManager->GetPlayerPosition());
    run.nearest = std::min(run.nearest, distance);
    if (distance > run.nearest + OwnWay)
    {
        run.quest = nullptr;
        run.ownTime = OwnTime * static_cast<float>(++run.ownWays);
        gpsManager->DeleteDestination(GpsLineType::QuestMark);
        return text.Hide();
    }
    targetMarkManager->SetTarget(TargetMarkType::Default, markID, place, Vector3::Up); // the map has a mark there
    if (run.readingTime <= 0.0f)
        text.Hide();
    else if (text.ShowNextQuest(run.quest->titleKey))
        run.readingTime -= Time::Delta();
}
