#include "Global/Achievements/AchievementManager.h"

#include "Bindero/Core/SceneContext.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Sprite.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/Player/ExpManager/IExpManager.h"

#include <utility>

static const ComponentClass<AchievementManager> componentClass{"AchievementManager", Singleton};

namespace
{
constexpr const char* AchievementExperienceKey = "AchievementExperience";

std::string AchievementLevelKey(GameStatisticsType type)
{
    return "AchievementLevel" + std::string(::ToText(type));
}
std::string AchievementRewardLevelKey(GameStatisticsType type)
{
    return "AchievementRewardLevel" + std::string(::ToText(type));
}
}

void AchievementManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    loadSceneManager->AddListener<LoadSceneEvent>(this, &AchievementManager::OnSceneLoad, EventContextType::Global);
    experienceForSaving = preferenceManager->LoadValue(AchievementExperienceKey, 0);
    achievementsList = databaseManager->GetAllInfoByType<AchievementInfo>();
    for (const AchievementInfo* info : achievementsList)
    {
        achievementsByType[info->type] = {
            info, LoadLevel(AchievementLevelKey(info->type)), LoadLevel(AchievementRewardLevelKey(info->type)), {}};
        SetAchievementRate(info->type, gameStatisticsManager->GetRate(info->type));
    }
}

// Whatever is stored, it can be used.
int AchievementManager::LoadLevel(const std::string& key)
{
    return std::max(0, preferenceManager->LoadValue(key, 0));
}

void AchievementManager::SetAchievementRate(GameStatisticsType type, float count)
{
    const auto found = achievementsByType.find(type);
    if (found == achievementsByType.end())
        return;
    const std::vector<AchievementLevel>& levels = found->second.info->levels;
    int level = found->second.currentLevel;
    while (level < std::ssize(levels) && count >= static_cast<float>(levels[level].rate))
        ++level;
    if (std::exchange(found->second.currentLevel, level) != level)
        IncreaseLevel(type, level);
}

void AchievementManager::SetAchievementRate(GameStatisticsType type, std::string_view id, float count)
{
    if (const auto found = achievementsByType.find(type); found != achievementsByType.end() && count >= 0.0f)
        found->second.rates[std::string(id)] = count;
}

void AchievementManager::IncreaseLevel(GameStatisticsType type, int level)
{
    preferenceManager->SaveValue(AchievementLevelKey(type), level);
    eventController.RaiseEvent<AchievementUpgradeEvent>({achievementsByType.at(type).info->Icon()});
}

std::vector<AchievementReward> AchievementManager::CollectReward(GameStatisticsType type)
{
    const auto found = achievementsByType.find(type);
    if (found == achievementsByType.end())
        return {};
    Achievement& achievement = found->second;
    std::vector<AchievementReward> rewards;
    const int reached = std::min(achievement.currentLevel, static_cast<int>(achievement.info->levels.size()));
    for (int i = achievement.rewardLevel; i < reached; ++i)
    {
        const AchievementLevel& level = achievement.GetLevel(i);
        rewards.insert(rewards.end(), level.items.begin(), level.items.end());
        experienceForSaving += level.experience;
    }
    achievement.rewardLevel = std::max(achievement.rewardLevel, reached);
    preferenceManager->SaveValue(AchievementRewardLevelKey(type), achievement.rewardLevel);
    for (const AchievementReward& reward : rewards)
        storageManager->GiveReward(reward);
    HandOverExperience();
    return rewards;
}

// The mission and its player are ready by then.
void AchievementManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Location)
        HandOverExperience();
}

void AchievementManager::HandOverExperience()
{
    auto* experience = SceneContext::Find<IExpManager>();
    if (experience && experienceForSaving > 0)
        experience->AddExperience(static_cast<float>(std::exchange(experienceForSaving, 0)));
    preferenceManager->SaveValue(AchievementExperienceKey, experienceForSaving);
}

int AchievementManager::GetRewardLevelByType(GameStatisticsType type) const
{
    const auto found = achievementsByType.find(type);
    return found == achievementsByType.end() ? 0 : found->second.rewardLevel;
}

int AchievementManager::GetCurrentLevelByType(GameStatisticsType type) const
{
    const auto found = achievementsByType.find(type);
    return found == achievementsByType.end() ? 0 : found->second.currentLevel;
}

const AchievementLevel* AchievementManager::GetLevel(GameStatisticsType type, int level) const
{
    const auto found = achievementsByType.find(type);
    if (found == achievementsByType.end() || level < 0 || level >= std::ssize(found->second.info->levels))
        return nullptr;
    return &found->second.GetLevel(level);
}
