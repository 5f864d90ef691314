#include "Global/Testing/ServicesTest.h"
#include "Mission/Fraction/IFractionManager.h"

namespace
{
class FractionManagerTest : public ServicesTest
{
protected:
    void SetUp() override { StartGame(); }

    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(, {"class": "FractionManager",
            "startPlayerRelations": [{"fractionType": "Gangster", "relationValue": 0.5},
                                     {"fractionType": "Police", "relationValue": -0.5}],
            "npcRelations": [{"firstFraction": "Gangster", "secondFraction": "Police", "relation": "Hostile"}]})");
    }

    Relation Between(FractionType first, FractionType second)
    {
        return Bean<IFractionManager>().GetRelation(first, second);
    }
};
}

TEST_F(FractionManagerTest, HostilityIsMutual)
{
    EXPECT_EQ(Between(FractionType::Police, FractionType::Gangster), Relation::Hostile);
    EXPECT_EQ(Between(FractionType::Gangster, FractionType::Police), Relation::Hostile);
    EXPECT_EQ(Between(FractionType::Gangster, FractionType::Civilian), Relation::Neutral);
}

TEST_F(FractionManagerTest, ThePlayersDeedsAreRemembered)
{
    EXPECT_EQ(Between(FractionType::Player, FractionType::Gangster), Relation::Neutral);
    Bean<IFractionManager>().ChangePlayerRelation(FractionType::Gangster, 0.5f);
    Bean<IFractionManager>().ChangePlayerRelation(FractionType::Police, -0.5f);
    Bean<IFractionManager>().ChangePlayerRelation(FractionType::Army, -5.0f); // which takes no notice of the player
    world.Run(5.0f);
    EndProgram();
    StartGame();
    EXPECT_EQ(Between(FractionType::Player, FractionType::Gangster), Relation::Friendly);
    EXPECT_EQ(Between(FractionType::Police, FractionType::Player), Relation::Hostile);
    EXPECT_EQ(Between(FractionType::Player, FractionType::Army), Relation::Neutral);
}
