#include "Mission/QuestManager/QuestProgress.h"

#include "Global/Preference/IPreferenceManager.h"

#include <algorithm>

void QuestProgress::Load(IPreferenceManager& preferences)
{
    preferenceManager = &preferences;
    finishedQuests = preferences.LoadValue("FinishedQuests", FinishedQuests());
}

bool QuestProgress::IsAllDependenciesAreEliminated(const Quest& quest) const
{
    return std::ranges::all_of(quest.questDependency,
                               [this](const QuestDependency& dependency) { return IsQuestFinished(dependency.quest); });
}

void QuestProgress::SetFinished(const Quest& quest)
{
    finishedQuests.insert(quest.questId);
    preferenceManager->SaveValue("FinishedQuests", finishedQuests);
}

int QuestProgress::RepeatCount(const Quest& quest) const
{
    return preferenceManager->LoadValue(quest.questId, 0);
}

void QuestProgress::SetRepeatCount(const Quest& quest, int count)
{
    preferenceManager->SaveValue(quest.questId, count);
}

int QuestProgress::BestStars(const Quest& quest) const
{
    return preferenceManager->LoadValue("BestStars" + quest.questId, 0);
}

void QuestProgress::SetBestStars(const Quest& quest, int stars)
{
    preferenceManager->SaveValue("BestStars" + quest.questId, stars);
}

RewardContainer QuestProgress::RequiredReward(const Quest& quest, int stars) const
{
    if (quest.isStarable)
        return CalculateStarsRewardContainer(quest, stars);
    const std::vector<RewardContainer>& containers = quest.rewardContainers;
    if (containers.empty())
        return {};
    const int last = static_cast<int>(containers.size()) - 1;
    return containers[quest.isRepeatable ? std::clamp(RepeatCount(quest), 0, last) : 0];
}

RewardContainer QuestProgress::CalculateStarsRewardContainer(const Quest& quest, int stars) const
{
    const int bestStars = BestStars(quest);
    RewardContainer all;
    for (int star = 1; star <= std::min(stars, quest.MaxStars()); ++star)
    {
        const StarThresholdContainer::Threshold& threshold = quest.starThresholds.thresholds[star - 1];
        all.Add(star > bestStars ? threshold.mainRewards : threshold.repeatedRewards);
    }
    return all;
}
