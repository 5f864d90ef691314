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
    void SetAchievementRate(GameStatisticsType, std::string_view, float) override {} // levels follow totals
    const std::vector<const AchievementInfo*>& GetAchievements() const override { return achievementsList; }
    std::vector<AchievementReward> CollectReward(GameStatisticsType type) override;
    int GetRewardLevelByType(GameStatisticsType type) const override;
    int GetCurrentLevelByType(GameStatisticsType type) const override;
    void IncreaseLevel(GameStatisticsType type, int level) override;

private:
    struct Achievement
    {
        const AchievementInfo* info = nullptr;
        int currentLevel = 0; // levels reached
        int rewardLevel = 0;  // levels paid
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
