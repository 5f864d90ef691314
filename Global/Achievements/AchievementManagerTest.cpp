#include "Global/Achievements/AchievementManager.h"
#include "Engine/Interface/Text.h"
#include "Engine/Picture/Sprite.h"
#include "Global/Achievements/UI/IAchievementsView.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
class AchievementManagerTest : public ServicesTest, public Tracked
{
public:
    void Upgraded(const AchievementEventParametrs&) { ++upgrades; }

protected:
    int upgrades = 0;
};
}

TEST_F(AchievementManagerTest, LevelsArePaidOnce)
{
    constexpr GameStatisticsType type = GameStatisticsType::LootChest; // 1, 8, 25
    world.LoadScene("Menu");
    auto* achievements = &Bean<IAchievementManager>();
    achievements->AddListener<AchievementUpgradeEvent>(this, &AchievementManagerTest::Upgraded);
    Bean<IGameStatisticsManager>().SendEvent(type, 9);
    EXPECT_EQ(upgrades, 1);
    EXPECT_EQ(achievements->GetCurrentLevelByType(type), 2);
    EXPECT_EQ(achievements->GetRewardLevelByType(type), 0);
    EXPECT_EQ(Bean<AchievementManager>().GetLevel(type, 2)->rate, 25);
    EXPECT_FALSE(Bean<AchievementManager>().GetLevel(type, 3));
    EndProgram();

    world.LoadScene("Menu");
    achievements = &Bean<IAchievementManager>();
    const int money = Bean<IStorageManager>().Money();
    EXPECT_EQ(achievements->CollectReward(type).size(), 2u);
    EXPECT_EQ(Bean<IStorageManager>().Money(), money + 1000);
    EXPECT_TRUE(achievements->CollectReward(type).empty());
    EXPECT_EQ(Bean<IStorageManager>().Money(), money + 1000);
}

TEST_F(AchievementManagerTest, RewardsCanHavePicturesOfTheirOwn)
{
    std::string menu = ContentFiles::Read("Scenes/Menu");
    constexpr std::string_view none = R"("rewardIcons": [])";
    menu.replace(menu.find(none), none.size(), R"("rewardIcons": [
        {"rewardName": "Currency/Gems", "icon": "/Interface/Icons/Gift.png"},
        {"rewardName": "Currency/Gems", "icon": "/Interface/Icons/Star.png"}])");
    ContentFiles::Define("Scenes/Menu", menu);
    world.LoadScene("Menu");
    Bean<IGameStatisticsManager>().SendEvent(GameStatisticsType::Walking, 50000);
    Bean<IAchievementUIController>().UpdateView();

    const auto items = Bean<IAchievementUIController>().GetUIRewardItems(GameStatisticsType::Walking, true);
    ASSERT_EQ(items.size(), 4u); // money three times, then gems
    EXPECT_EQ(items[2].icon, &Assets::Get<Sprite>("Interface/Icons/GotCoin.png"));
    EXPECT_EQ(items[3].icon, &Assets::Get<Sprite>("Interface/Icons/Gift.png"));
}

TEST_F(AchievementManagerTest, ExperienceFromTheMenuReachesThePlayerAsHePlaysOn)
{
    world.LoadScene("Menu");
    auto& preferences = Bean<IPreferenceManager>();
    preferences.SaveValue(TutorialIsPassedKey, true);
    Bean<IGameStatisticsManager>().SendEvent(GameStatisticsType::LootChest, 1);
    Bean<IAchievementManager>().CollectReward(GameStatisticsType::LootChest);
    EXPECT_EQ(preferences.LoadValue("PlayerExperience", 0.0f), 0.0f);
    Bean<IGameModeManager>().ContinueGame();
    world.Run(6.0f);
    EXPECT_EQ(preferences.LoadValue("PlayerExperience", 0.0f), 50.0f);
}

TEST_F(AchievementManagerTest, AStoredLevelThatMakesNoSenseBeginsAnew)
{
    constexpr GameStatisticsType type = GameStatisticsType::LootChest;
    world.LoadScene("Menu");
    Bean<IPreferenceManager>().SaveValue("AchievementLevelLootChest", -2000000000);
    EndProgram();

    world.LoadScene("Menu");
    EXPECT_EQ(Bean<IAchievementManager>().GetCurrentLevelByType(type), 0);
    Bean<IGameStatisticsManager>().SendEvent(type, 9);
    EXPECT_EQ(Bean<IAchievementManager>().GetCurrentLevelByType(type), 2);
}

TEST_F(AchievementManagerTest, TheMenuTellsOfRewardsAndShowsTheLastOneAgain)
{
    world.LoadScene("Menu");
    Bean<IPreferenceManager>().SaveValue(TutorialIsPassedKey, true);
    Bean<IGameStatisticsManager>().SendEvent(GameStatisticsType::Headshot, 1000);
    Bean<IGameStatisticsManager>().SendEvent(GameStatisticsType::LootChest, 9);
    EndProgram();

    world.LoadScene("Menu");
    world.Run(0.2f);
    EXPECT_TRUE(Scenes::FindObject("Screens/Main/Safe/Middle/Left/Achievements/Badge")->IsActiveInHierarchy());

    auto& view = Bean<IAchievementsView>();
    const auto titleAfterOpening = [&view]
    {
        view.Close();
        view.Open();
        return Scenes::FindObject("Screens/Achievements/Safe/Sheet/Info/Caption")->Get<Text>()->GetText();
    };
    const std::string first = titleAfterOpening();
    view.ViewAchievement(GameStatisticsType::LootChest);
    Bean<IAchievementUIController>().GetReward();
    EXPECT_NE(titleAfterOpening(), first);
    EXPECT_EQ(titleAfterOpening(), first);
}
