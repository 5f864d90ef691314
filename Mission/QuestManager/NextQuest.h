#pragma once

#include "Bindero/Core/Inject.h"

#include <string>

class IGameModeManager;
class IGpsManager;
class IPlayerManager;
class IPreferenceManager;
class IRuntimeGeneratorID;
class ITargetMarkManager;
class Quest;
class QuestStartPoints;
class QuestTaskText;

// Leads the player from one quest to the next of its line. If he goes another way, it lets him be for a while.
class NextQuest
{
public:
    NextQuest();
    ~NextQuest();

    // It is the line of this quest from now on. What can be repeated, or lies beyond the city, is only a break from the
    // player's line.
    void Begins(const Quest& quest, const QuestStartPoints& startPoints);

    // In each frame without a quest.
    void Update(const QuestStartPoints& startPoints, QuestTaskText& text);

private:
    void Choose(const QuestStartPoints& startPoints);

    Inject<IGameModeManager> gameModeManager;
    Inject<IGpsManager> gpsManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IRuntimeGeneratorID> generatorID;
    Inject<ITargetMarkManager> targetMarkManager;

    int markID = -1;

    struct Run
    {
        const Quest* quest = nullptr; // none: the player is on his own
        float nearest = 0.0f;         // metres to its start
        float readingTime = 0.0f;     // seconds left
        float ownTime = 0.0f;         // seconds until it leads him again
        int ownWays = 0;              // gone since the last quest
    } run;
};
