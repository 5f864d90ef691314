#pragma once

#include "Mission/QuestManager/Quest.h"

#include <set>

class IPreferenceManager;

// What the player has achieved in quests. It is saved at once.
class QuestProgress
{
public:
    void Load(IPreferenceManager& preferences);

    bool IsQuestFinished(std::string_view questId) const { return finishedQuests.contains(questId); }
    bool IsAllDependenciesAreEliminated(const Quest& quest) const;
    void SetFinished(const Quest& quest);

    // How often a repeatable quest was done.
    int RepeatCount(const Quest& quest) const;
    void SetRepeatCount(const Quest& quest, int count);

    int BestStars(const Quest& quest) const;
    void SetBestStars(const Quest& quest, int stars);

    // What the quest gives when it is finished now, with so many stars when it has stars.
    RewardContainer RequiredReward(const Quest& quest, int stars) const;

private:
    // Each star for the first time, or again; together, with one entry for each item.
    RewardContainer CalculateStarsRewardContainer(const Quest& quest, int stars) const;

    using FinishedQuests = std::set<std::string, std::less<>>;

    IPreferenceManager* preferenceManager = nullptr;
    FinishedQuests finishedQuests;
};
