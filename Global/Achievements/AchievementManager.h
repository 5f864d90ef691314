#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/Achievements/AchievementInfo.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"

class AchievementManager final : public Component, public EventOwner<IAchievementManager>
{
public:
    using PostResolveDependency = Types<IPreferenceManager, IGameStatisticsManager, IStorageManager, IDatabaseManager>;

    void PostResolved() override;

    void SetAchievementRate(GameStatisticsType type, float count) override;
    void SetAchievementRate(GameStatisticsType type, std::string_view id, float count) override;
    const std::vector<const AchievementInfo*>& GetAchievements() const override { return achievementsList; }
    std::vector<AchievementReward> CollectReward(GameStatisticsType type) override;
    int GetRewardLevelByType(GameStatisticsType type) const override;
    int GetCurrentLevelByType(GameStatisticsType type) const override;
    void IncreaseLevel(GameStatisticsType type, int level) override;

    // Counted from 0. None for a level or an achievement that isn't there.
    const AchievementLevel* GetLevel(GameStatisticsType type, int level) const;

private:
    struct Achievement
    {
        const AchievementInfo* info = nullptr;
        int currentLevel = 0;               // levels reached
        int rewardLevel = 0;                // levels paid
        std::map<std::string, float> rates; // by ID; levels follow the total alone

        // The last one for those after it.
        const AchievementLevel& GetLevel(size_t level) const
        {
            return info->levels.at(std::min(level, info->levels.size() - 1));
        }
    };

    int LoadLevel(const std::string& key);
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void HandOverExperience();

    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    std::vector<const AchievementInfo*> achievementsList;
    std::map<GameStatisticsType, Achievement> achievementsByType;
    int experienceForSaving = 0; // earned in the menu before there was a player to give it to
};
