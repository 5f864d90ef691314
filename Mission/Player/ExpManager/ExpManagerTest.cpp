#include "Global/Testing/QuietAchievements.h"
#include "Global/Testing/QuietTracking.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Player/ExpManager/IExpManager.h"

#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Storage/IStorageManager.h"

namespace
{
class ExpManagerTest : public ServicesTest, public Tracked
{
protected:
    // One level for each 100 points.
    ExpManagerTest()
    {
        StartServices(LoadSceneManager + "," + Preferences +
                      R"(, "SlotsManager",
            "GameStatisticsManager", "StorageManager", "DatabaseManager",
            {"class": "ExpManager", "expToLevelCurve": [[0, 1, 0.01, 0.01], [1000, 11, 0.01, 0.01]], "expGainInfos": [
                {"eventType": "KillNpc", "baseExperience": 1},
                {"eventType": "KillNpc", "playerLevelRequirement": 5, "baseExperience": 10,
                    "additionalExperiencePercent": 0.5},
                {"eventType": "KillNpc", "playerLevelRequirement": 10, "baseExperience": 7}]})");
        Experience().AddListener<PlayerLevelUpEvent>(this, &ExpManagerTest::OnLevelUp);
        Experience().AddListener<PlayerAddExpEvent>(this, &ExpManagerTest::OnGain);
    }

    IExpManager& Experience() { return Bean<IExpManager>(); }
    void OnLevelUp(const PlayerEventParametrs& event) { levelUps.push_back(event.levelParametrs); }
    void OnGain(const PlayerEventParametrs& event) { progress = event.expParametrs.levelProgress; }

    std::vector<LevelEventParametrs> levelUps;
    float progress = -1.0f;
};
}

TEST_F(ExpManagerTest, SeveralLevelsComeAsOne)
{
    auto& storage = Bean<IStorageManager>();
    EXPECT_EQ(storage.Lvl(), 1);
    Experience().AddExperience(50.0f);
    EXPECT_TRUE(levelUps.empty());
    EXPECT_FLOAT_EQ(progress, 0.5f);

    Experience().AddExperience(300.0f);
    ASSERT_EQ(levelUps.size(), 1u);
    EXPECT_EQ(levelUps[0].prevLevel, 1);
    EXPECT_EQ(levelUps[0].newLevel, 4);
    EXPECT_EQ(storage.SkillPoints(), 15);
    EXPECT_EQ(Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::LevelUp), 3.0f);

    Experience().AddExperience(-300.0f);
    EXPECT_EQ(storage.Lvl(), 4);
    EXPECT_EQ(levelUps.size(), 1u);
}

TEST_F(ExpManagerTest, TheHighestReachedRecordCounts)
{
    EXPECT_THROW(Experience().AddExperience(ExperienceGainEventType::DestroyVehicle), std::runtime_error);
    Experience().AddExperience(600.0f);
    ASSERT_EQ(Experience().GetCurrentLevel(), 7);
    Experience().AddExperience(ExperienceGainEventType::KillNpc);
    EXPECT_NEAR(progress, 0.45f, 0.001f); // 10 and half of it for each of 7 levels
}
